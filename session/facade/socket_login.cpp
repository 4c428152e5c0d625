/*
 * Takes the player through a login to the game server: connect, authenticate, enter the lobby,
 * fetch the configuration, then run the services' handlers one after another. Each step starts the
 * next from its answer, and one that goes wrong leads to `fail` or `end`. A number that rises with
 * each start marks the continuations, so answers to an earlier login are dropped. Beside this it
 * keeps the places to which the player may be on his way, for a reconnect to compare with what the
 * server reports.
 */
#include "session/facade/socket_login.h"

#include <algorithm>

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "session/facade/location.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "session/socket/protocol.h"
#include "session/web/web_server.h"

namespace {

// Sets a flag for as long as it lives.
class Marked {
public:
  // The former value comes back at the end, so marks can nest: `during` sets true, `end` inside it
  // sets false for its callback, and true returns afterwards.
  Marked(bool& flag, bool value) : flag_(flag), before_(std::exchange(flag, value)) {}
  ~Marked() { flag_ = before_; }
  Marked(const Marked&) = delete;
  Marked& operator=(const Marked&) = delete;

private:
  bool& flag_;
  const bool before_;
};

// These are the server's own numbers for "locate", so the order must stay: 0 is the lobby, 1 a
// game, 2 a machine.
enum Locate { inLobby, inGame, atMachine };

// The requests that lead to another place.
constexpr std::pair<const char*, Locate> ways[] = {{Protocol::Request::slotThemeEntry, inGame},
                                                   {Protocol::Request::slotThemeExit, inLobby},
                                                   {Protocol::Request::slotMacEntry, atMachine},
                                                   {Protocol::Request::slotMacExit, inGame}};

SocketLogin::Place placeOf(const JSON& location) {
  const Location told = Location::read(location);
  return {told.locate, told.part(0)};
}

bool isSame(const SocketLogin::Place& one, const SocketLogin::Place& other) {
  return one.locate == other.locate && (one.locate == inLobby || one.gameID == other.gameID);
}

}  // namespace

// A continuation of this login: it does nothing once the login has ended.
template <class Function>
auto SocketLogin::during(Function function) {
  return [self = Ref(this), number = number_, function = std::move(function)](const auto&... arguments) {
    if (!self || self->number_ != number) return;
    const Marked stepping(self->isStepping_, true);
    function(arguments...);
  };
}

void SocketLogin::start(Order order) {
  ++number_;
  order_ = std::move(order);
  // Four steps come before the handlers: connection, token, lobby and configuration. With 3
  // handlers there are 7 steps, and the last handler, index 2, reports 2 + 5 = 7.
  steps_ = static_cast<int>(qor_.onLogin.size()) + 4;
  progress(0);
  qor_.socket->ConnectServer(order_.server.host, order_.server.port, during([this](bool connected) {
    if (connected) authenticate();
    else fail("socket.connector error");
  }));
}

// Ties a completion to the login that is current now. Until that login completes, a negative error
// on a reconnect ends it with 2 and does not reach `next`, and a newer login drops the answer.
// Once it has completed, answers go to `next` unchanged.
Completion SocketLogin::step(Completion next) {
  const Completion inTime = during([this, next](int error, const JSON& data) {
    if (error < 0 && order_.isReconnect) end(2);
    else next(error, data);
  });
  return [self = Ref(this), number = number_, inTime, next = std::move(next)](int error, const JSON& data) {
    if (self && self->completed_ == number) next(error, data);
    else inTime(error, data);
  };
}

void SocketLogin::authenticate() {
  qor_.isLogin = true;
  progress(1);
  qor_.Request(*this, Protocol::Request::connectorAuth, {{"token", order_.token}}, [this](int error, const JSON&) {
    if (error != 0) return fail("socket.connector error");
    progress(2);
    enterLobby();
  });
}

void SocketLogin::enterLobby() {
  const JSON body{{"language", qor_.language}};
  qor_.Request(*this, Protocol::Request::lobbyEntry, body, [this](int error, const JSON& entry) {
    if (error != 0) return fail("socket.lobbyEntry error");
    // This stands before `entered`, so that a player found elsewhere leaves the clock and the
    // profile untouched.
    if (order_.isReconnect && !isWherePlayerIs(entry["profile"]["location"].json())) return end(-1);
    entered(entry);
  });
}

std::function<void(int)> SocketLogin::depart(const std::string& route, const JSON& data) {
  const auto way = std::ranges::find(ways, route, [](const auto& one) { return std::string_view(one.first); });
  if (way == std::end(ways)) return [](int) {};
  // Until the answer comes, the server may have the player at the old place or at the new one, so
  // a reconnect accepts both.
  goals_[++lastGoal_] = {way->second, data["gameID"].str()};
  return [self = Ref(this), number = lastGoal_](int error) {
    if (!self) return;
    const auto goal = self->goals_.extract(number);
    if (goal && error == 0) self->mayHold(goal.mapped());  // the client may need some steps more to be there too
  };
}

bool SocketLogin::isWherePlayerIs(const JSON& location) const {
  const Place found = placeOf(location);
  const int expected = [&] {
    switch (qor_.user->getUserState()) {
      using enum UserService::USERSTATE;
      case LOBBY: return inLobby;
      case SLOT_LOBBY:
      case OTHER_LOBBY:
      case OTHER_PLAYING: return inGame;
      case SLOT_MAC:
      case SLOT_MAC_PLAYING: return atMachine;
    }
    return inLobby;
  }();
  // With the client in the lobby and game "A" held, a report of a machine in "A" is accepted too.
  if (expected == inLobby && held_ && found.gameID == held_->gameID) return true;  // in whatever part of it
  return isSame(found, {expected, qor_.user->getNowGameID()}) ||
         std::ranges::any_of(goals_, [&](const auto& goal) { return isSame(found, goal.second); });
}

void SocketLogin::entered(const JSON& entry) {
  qor_.road.admit();
  progress(3);
  if (!order_.isReconnect) mayHold(placeOf(entry["profile"]["location"].json()));
  qor_.setTimestamp(entry["serverTime"].i());
  qor_.user->setProfile(entry["profile"].json());
  qor_.user->fbid = order_.fbid;
  qor_.webserver->getSystemBasic(*this, during([this, entry](int error, const JSON& configuration) {
    if (error != 0) return fail("webserver.getSystemBasic error");
    progress(4);
    qor_.GetInfo(during([this, entry, configuration](int infoError) {
      if (infoError != 0) return fail("webserver.getGameInfo error");
      // Stored only when both answers are in, and before the handlers run, which may read it; a
      // failure earlier on does not get this far.
      qor_.sysConfig_json = configuration;
      askForReminders();
      DoLoginEvent(0, entry);
    }));
  }));
}

// The login does not wait for these, and does without them.
void SocketLogin::askForReminders() {
  // Tied to the facade and not to the login's number, so an answer that comes after the login
  // still counts.
  const auto take = [qor = Ref(&qor_)](int error, const JSON& data) {
    if (error != 0 || !qor) return;
    qor->mail->setNewMail(data["mail"].i());
    qor->chat->setNewChat(data["chat"].i());
  };
  qor_.socket->Request(0, Protocol::Request::getRemind, nullptr, RequestKind::Plain, take);
}

void SocketLogin::DoLoginEvent(std::size_t index, const JSON& entry) {
  if (index == qor_.onLogin.size()) return afterDoLoginEvent(entry);
  // A second call of `done` would run the later handlers again, and a handler that never calls it
  // holds the login up here.
  const auto done = during([this, index, entry] {
    progress(static_cast<int>(index) + 5);
    DoLoginEvent(index + 1, entry);
  });
  qor_.onLogin[index](qor_.user->gid, done);
}

void SocketLogin::afterDoLoginEvent(const JSON& entry) {
  completed_ = number_;
  qor_.loginOnce = true;
  qor_.road.guard();
  // Listeners last only until the next login, so each login has to set them again.
  qor_.On(*this, Protocol::On::GAMESTATEUPDATE, [this](const JSON& data) { qor_.updateGameState(data); });
  qor_.On(*this, Protocol::On::UPDATECONFIG, [this](const JSON& data) { qor_.updateConfig(data); });

  const JSON& status = entry["gameStatus"].json();
  qor_.loginJP_json = status["slotJP"].json();
  if (status.has("goodTimeList")) qor_.gparty->initGpartyData(status["goodTimeList"].json(), status["bonusTimes"].json());

  UserService& user = *qor_.user;
  // Only a player in the lobby gets the room kept in the settings under his gid; otherwise `room`
  // stays as it is.
  if (user.loginLocation["locate"].i() == 0) user.room = engine().settings().whole("ROOM" + user.gid);
  qor_.startHeartbeat();
  end(0);
}

void SocketLogin::progress(int done) {
  if (order_.SetSlider) order_.SetSlider(done, steps_);
}

void SocketLogin::fail(const std::string& message) {
  if (order_.isReconnect) return end(2);
  cancel();
  const Marked stepping(isStepping_, false);
  qor_.errorMsg_callback(message);
}

void SocketLogin::end(int result) {
  cancel();
  const Marked stepping(isStepping_, false);
  // Taken out before the call, so that `next` runs at most once and may itself start a login,
  // which replaces `order_`.
  if (const auto next = std::exchange(order_.next, {})) next(result, nullptr);
}
