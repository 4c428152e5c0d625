/*
 * Joins the socket, the web server, the login and the reconnection behind one object that the
 * services call. Request is the central path: it counts the request as pending, ties the callback
 * to its owner, and sends it by the socket if it is a step of a login, or else by the road, which
 * can log in again by itself. Answers come back through one closure that settles the count before
 * anything else. The remaining calls fetch documents, keep the good ones and pass the result on.
 */
#include "session/facade/qor.h"

#include <charconv>

#include "engine/base/owned.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "session/facade/service_table.h"
#include "session/facade/services.h"
#include "session/socket/network.h"
#include "session/socket/protocol.h"
#include "session/web/web_server.h"

namespace {
constexpr int reconnectMax = 20;
}

QOR::QOR(std::function<void(const std::string&)> errorMsg, pomeloBehaviour& pb, Http& client, const std::string& lan,
         const std::string& quality_)
    : language(lan),
      quality(quality_),
      socket(pb),
      webserver(std::make_unique<WebServer>(*this, client, lan)),
      road(pb, reconnectMax),
      errorMsg_callback(std::move(errorMsg)),
      error_callback([this] { errorMsg_callback(""); }) {
  socket->closed.add(*this, [this] { login_.cancel(); });
  // A closed socket only stops the login, while a failed answer also reports an error, with an
  // empty message.
  socket->answerFailed.add(*this, [this] {
    login_.cancel();
    error_callback();
  });
  setUpRoad();
}

QOR::~QOR() { dismiss(); }

void QOR::QORInit(const std::string& platform_, const std::string& version_, const ServiceTable& services) {
  platform = platform_;
  version = version_;
  // Cleared before the services are made, so whatever is added while makeAll runs is kept.
  // Platform and version are set earlier still, as makeAll receives this object.
  onLogin.clear();
  services.makeAll(*this, services_);
  timeZoneHours_ = engine().clock().utcOffset() / 3600;
}

void QOR::QORDestory() {
  if (socket) socket->CloseClient();
}

void QOR::Request(const Tracked& owner, const std::string& route, const JSON& data, RequestKind kind, Completion next) {
  // Read once and carried into the answer, because the login may have moved on by the time it
  // comes.
  const bool isStep = login_.isStepping();
  // Nobody waits for the names on a machine hall's signs.
  const bool isSeen = route != Protocol::Request::slotGetPlayer && (!isStep || !road.isQuiet());
  // The answer must call endREQ exactly when this line called startREQ, which is why isSeen is
  // captured too.
  if (isSeen) startREQ(kind != RequestKind::Plain);
  // The owner's guard goes on first, so the login's wrapper lies outside it and can still run when
  // the owner is gone.
  next = owned(owner, std::move(next));
  if (!isStep && user->getUserState() != UserService::USERSTATE::LOBBY) login_.forgetHeldPlace();
  if (isStep) next = login_.step(std::move(next));
  // depart is called while the closure is built, so the login knows of the request before it is
  // sent.
  const auto answer = [self = Ref(this), isStep, isSeen, arrive = login_.depart(route, data), next = std::move(next)](
                          int error, const JSON& reply) {
    if (!self) return;
    if (isSeen) self->endREQ();
    if (error == pomeloBehaviour::forgotten) return;  // where it leads, the server may still lead him
    arrive(error);
    // A failure goes straight to the caller in most cases. It is held back only if the code is
    // negative, this is no login step, a handler for a lost network is set and the device is
    // offline.
    if (error >= 0 || isStep || !self->noNetworkEvent || NetWorkManager::isConnect()) return next(error, reply);
    // The kept function delivers the old failure without data when the road runs it, and then
    // tells the road that it is done.
    self->road.keep([next, error](const std::function<void()>& answered) {
      next(error, nullptr);
      answered();
    });
    self->noNetworkEvent();
  };
  // A login step bypasses the road, since the road itself starts logins to recover.
  if (isStep) socket->Request(0, route, data, RequestKind::Plain, answer);
  else road.request(route, data, kind, answer);
}

void QOR::http(const Tracked& owner, const std::string& route, const JSON& body, Completion next) {
  webserver->post(owner, route, body, next);
}

void QOR::Act(std::function<void(int)> next) {
  const auto take = [this, next = std::move(next)](int error, const JSON& data) {
    // The time is taken whatever the code, and before next runs, so the caller already sees the
    // new one.
    if (data.has("time")) setTimestamp(data["time"].i());
    if (next) next(error);
  };
  Request(*this, Protocol::Request::act, nullptr, RequestKind::Plain, take);
}

void QOR::AuthLogin(bool isReconnect, const std::string& fbid, Completion next, std::function<void(int, int)> SetSlider,
                    const std::string& host, int port, const std::string& token) {
  // A connector that has been set beats the address passed in, also when the road logs in again.
  const ServerAddress server = connector.host.empty() ? ServerAddress{host, port} : connector;
  login_.start({isReconnect, fbid, server, token, std::move(next), std::move(SetSlider)});
}

void QOR::setUpRoad() {
  road.trying = [this] { endREQ(); };
  // With a limit of 20, a count of 19 still gives 30.0 and a count of 20 gives 1.0.
  road.pause = [this] { return road.reconnectCount < road.reconnectMax ? 30.0 : 1.0; };
  road.waiting = [this] { reconnectWindow(); };
  road.login = [this](const ReconnectRoad::Try& attempt) {
    using Login = ReconnectRoad::Login;
    // Logging in again has two stages: the first answer brings the address and token that the
    // second needs. Any error in the first counts as Failed.
    auth->reLogin([this, attempt](int error, const JSON& reply) {
      if (!attempt.isWanted()) return;
      if (error != 0) return attempt.end(Login::Failed);
      const auto end = [this, attempt](int result, const JSON&) {
        if (result == 0) loggedInAgain();
        // Only -1 in the second stage means Refused, which ends in disconnect_callback; other
        // codes count as Failed.
        attempt.end(result == 0 ? Login::Done : result == -1 ? Login::Refused : Login::Failed);
      };
      AuthLogin(true, user->fbid, end, {}, reply["connectorHost"].str(), reply["connectorPort"].i(),
                reply["serverToken"].str());
    });
  };
  // The waiting window is closed before an error is reported, so the two don't overlap. Requests
  // still pending are cleared only after a recovery.
  road.ended = [this](ReconnectRoad::End end) {
    if (end == ReconnectRoad::End::Refused) disconnect_callback();
    pushReconnectWindow();
    if (end == ReconnectRoad::End::GivenUp) error_callback();
    if (end == ReconnectRoad::End::Recovered) endReqAll(true);
  };
}

void QOR::reconnectWindow() {
  if (!loadingAct_) loadingAct_ = openWaitWindow(waitNetWork_msg);
}

void QOR::pushReconnectWindow() {
  // Emptied before the call, so a second call, even from within close, finds nothing to do.
  if (const auto close = std::exchange(loadingAct_, {})) close();
}

int QOR::localTime() const { return static_cast<int>(engine().clock().calendarTime()); }

void QOR::reUpdateSystemConfig(std::function<void()> next) {
  webserver->getSystemBasic(*this, [this, next = std::move(next)](int, const JSON& configuration) {
    // Without a usable document the old settings stay, and next runs all the same; it isn't told
    // of the failure.
    if (configuration) {
      sysConfig_json = configuration;
      slot->gambleMaxBet = configuration["slotGame"]["gambleMaxBet"].d();
      user->updateUserVipData(configuration);
    }
    next();
  });
}

void QOR::GetInfo(std::function<void(int)> next) {
  webserver->getGameInfo(*this, [this, next = std::move(next)](int error, const JSON& information) {
    if (error == 0) gameInfo_json = information;
    next(error);
  });
}

void QOR::updateGameState(const JSON& data) {
  const std::string& gameID = data["gameID"].str();
  int number = 0;
  const auto [end, error] = std::from_chars(gameID.data(), gameID.data() + gameID.size(), number);
  // The whole id must be a number: "12a" and an empty id are dropped, and updateGameStateAction
  // isn't called for them.
  if (error != std::errc() || end != gameID.data() + gameID.size()) return;
  // So 1999 goes to the slots, 2000 to 2999 to the bar games, and 3000 upwards to the other plugin
  // games.
  if (number < 2000) slot->InitServerData(gameID, data, true);
  else if (number < 3000) pluginGame->InitBarGameServerData(gameID, data);
  else pluginGame->InitPluginGameServerData(gameID, data);
  updateGameStateAction(data);
}

void QOR::updateI18nData(TakeDocument next) {
  if (!updateI18nText_callback) return next(nullptr);
  // The caller gets the document even if this object is gone by then. A null one is passed on but
  // doesn't replace the stored texts.
  updateI18nText_callback([self = Ref(this), next](const JSON& document) {
    if (self && document) self->i18n_json = document;
    next(document);
  });
}

void QOR::updateGameIntroduceData(TakeDocument next) {
  if (!updateGameInfoData_callback) return next(nullptr);
  updateGameInfoData_callback([self = Ref(this), next](const JSON& introductions) {
    if (self && introductions) self->gameIntroduce_json = introductions;
    next(introductions);
  });
}

void QOR::updateLobbyPriority(TakePriority next) {
  // Nothing is stored here; without a callback, next still runs with empty values, so the caller
  // never waits in vain.
  if (updateLobbyPriority_callback) updateLobbyPriority_callback(std::move(next));
  else next("", nullptr);
}

void QOR::updateWebviewURL(TakeAddresses next) {
  if (updateWebviewURL_callback) updateWebviewURL_callback(std::move(next));
  else next({});
}
