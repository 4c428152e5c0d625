/*
 * Runs the session with a game's server from login to close. A try connects the socket,
 * authenticates, reads the session and subscribes the pushes, then reports to the road how it
 * ended; `roadEnded` turns the outcome into hooks. `Init` has to come first, since it makes the
 * socket and the road that the other calls use. Once `close` has cleared `isOpen_`, new requests
 * are not sent.
 */
#include "table_games/kit/third_party_game.h"

#include "engine/base/log.h"
#include "models/bank/game_credit.h"
#include "models/tables/plugin_game.h"
#include "session/server_settings.h"
#include "session/socket/network.h"
#include "shell/root/global.h"

void thirdPartyGame::Init(const std::string& host, int port, const std::string& token) {
  connectorHost_ = host;
  connectorPort_ = port;
  connectorToken_ = token;
  socket_ = node().add<pomeloBehaviour>();
  socket_->tls = global().servers.tls;
  socket_->answerFailed.add(*this, [this] { onShowErrorMsg("an answer could not be dealt with"); });
  global().pb->closed.add(*this, [this] { close(); });

  isOpen_ = true;
  // `reconnectMax` is 10, so the road is told 9 and makes 10 tries.
  road_.emplace(*socket_, reconnectMax - 1);  // the road makes one more than it is told
  road_->login = [this](const Try& attempt) { login(attempt); };
  road_->pause = [] { return reconnectPause; };
  road_->ended = [this](ReconnectRoad::End how) { roadEnded(how); };
}

void thirdPartyGame::startConnectGame() { reconnect(); }

void thirdPartyGame::reconnect() {
  if (isClosed()) return;
  // A try parked for want of a network goes on from `login`. The exchange empties the slot, so a
  // second call cannot resume the same try.
  if (const auto attempt = std::exchange(withoutNetwork_, std::nullopt)) login(*attempt);
  else if (!road_->isOnItsWay()) road_->go();
}

bool thirdPartyGame::isConnected() const { return socket_ && socket_->mState == pomeloBehaviour::STATE::CONNECT; }

// ---- the road

void thirdPartyGame::login(const Try& attempt) {
  if (isEnding_) return refuse(attempt, "");
  isReconnecting_ = hadSession_;
  if (NetWorkManager::isConnect()) return connectSocket(attempt);
  // Before the first session a missing network simply fails the try. Later on the try is parked
  // instead, neither failed nor done, until `reconnect` picks it up.
  if (!hadSession_) return attempt.end(ReconnectRoad::Login::Failed);
  withoutNetwork_ = attempt;
  onNoNetwork();
}

void thirdPartyGame::connectSocket(const Try& attempt) {
  if (isReconnecting_) onReconnectStart();
  socket_->ConnectServer(connectorHost_, connectorPort_, [this, attempt](bool connected) {
    if (!connected) attempt.end(ReconnectRoad::Login::Failed);
    else if (attempt.isWanted()) socketAuth(attempt);
  });
}

void thirdPartyGame::socketAuth(const Try& attempt) {
  pluginGame().local_game_id = gameID;
  const JSON body{{"token", connectorToken_}, {"gameID", gameID}};
  loginStep(attempt, "connector.authHandler.auth", body, "socketAuth error",
            [this, attempt](const JSON&) { getSession(attempt); });
}

void thirdPartyGame::getSession(const Try& attempt) {
  loginStep(attempt, "center.sessionHandler.get", nullptr, "getSession error", [this, attempt](const JSON& session) {
    // The clock is set before the pushes are subscribed and the hooks run, so that those already
    // find the server's time.
    if (session["timestamp"].exist()) clock.setSeconds(session["timestamp"].l());
    listenEvent();
    road_->guard();
    const bool isFirst = !std::exchange(hadSession_, true);
    // A hook that is set from inside the first is meant for later connections.
    const auto connected = onConnectorSuccess, reconnected = onReconnectorSuccess;
    if (!isFirst) onReconnectFinish();
    attempt.end(ReconnectRoad::Login::Done);
    if (isFirst) connected(session);
    // The first connection runs both hooks, a later one only this. The check is repeated because
    // the hook before it may have closed the session.
    if (!isClosed()) reconnected(session);
  });
}

// A step that gets no answer fails the try; it is never sent again by itself.
void thirdPartyGame::loginStep(const Try& attempt, const char* route, const JSON& data, const char* failure,
                               std::function<void(const JSON&)> next) {
  const auto answer = [this, attempt, failure, next = std::move(next)](int error, const JSON& reply) {
    if (!attempt.isWanted()) return;
    // Below 0 no answer came, and the try counts as failed; above 0 the server has said no, and
    // the reason is kept for `roadEnded`.
    if (error < 0) attempt.end(ReconnectRoad::Login::Failed);
    else if (error > 0) refuse(attempt, failure);
    else next(reply);
  };
  // `awaited` wraps the check for a wanted try, so the count of open requests falls even when the
  // answer itself is ignored.
  socket_->Request(0, route, data, RequestKind::Plain, awaited(true, answer));
}

void thirdPartyGame::refuse(const Try& attempt, const std::string& reason) {
  refusal_ = reason;
  attempt.end(ReconnectRoad::Login::Refused);
}

void thirdPartyGame::roadEnded(ReconnectRoad::End how) {
  if (how != ReconnectRoad::End::Recovered) {
    // Closed before the hook runs, so a handler that asks for something more sends nothing.
    close();
    return onShowErrorMsg(refusal_);
  }
  if (!std::exchange(isReconnecting_, false)) return;
  // With the count at 0, an answer counted earlier that arrives later does not report its end a
  // second time.
  openRequests_ = 0;
  setRequestAllEnd();
  // The caller of the last request is about to hear its answer; until then the game would find its session busy.
  after(0, [this] {
    if (!isClosed()) onRecconectBack();
  });
}

// ---- talking

// Keeps the box that asks for patience informed.
Completion thirdPartyGame::awaited(bool important, Completion next) {
  ++openRequests_;
  important ? setImportantRequestStart() : setNormalRequestStart();
  return [this, next = std::move(next)](int error, const JSON& reply) {
    if (openRequests_ > 0) {
      --openRequests_;
      setRequestEnd();
    }
    next(error, reply);
  };
}

void thirdPartyGame::Request(const std::string& route, const JSON& data, RequestKind kind, Completion next,
                             pomeloBehaviour::Lapse hasLapsed) {
  if (isClosed()) return;
  const auto answer = [this, next = std::move(next)](int error, const JSON& reply) {
    if (isClosed()) return;
    // Codes from 0 up go straight to the caller, and so does a failure before the first session or
    // with the network up. Otherwise the failure is left with the road, and the caller hears the
    // same code with a null reply once the road calls back.
    if (error >= 0 || !hadSession_ || NetWorkManager::isConnect()) return next(error, reply);
    road_->keep([next, error](const std::function<void()>& answered) {
      answered();
      next(error, nullptr);
    });
    onNoNetwork();
  };
  if (kind == RequestKind::Side) return road_->request(route, data, kind, answer);
  road_->request(route, data, kind, awaited(kind != RequestKind::Plain, answer), std::move(hasLapsed));
}

void thirdPartyGame::RequestUnseen(const std::string& route, const JSON& data, Completion next) {
  if (!isClosed()) road_->request(route, data, RequestKind::Unseen, std::move(next));
}

void thirdPartyGame::Notify(const std::string& route, const JSON& data) {
  if (!isClosed()) socket_->Notify(route, data);
}

void thirdPartyGame::On(const std::string& push, std::function<void(const JSON&)> handler) {
  if (!isClosed()) socket_->On(*this, push, std::move(handler));
}

void thirdPartyGame::Ack() {
  Request("center.sessionHandler.ack", nullptr, RequestKind::Plain, [this](int, const JSON& reply) {
    if (reply["timestamp"].exist()) clock.setSeconds(reply["timestamp"].l());
  });
}

// ---- the end

void thirdPartyGame::startDisconnectGame() {
  isEnding_ = !road_->isOnItsWay();  // a way back that has begun goes on: the server has to hear of the end
  GameCredit::leaveGame(*this, [this](const GameCredit::Next& over) {
    // `over` comes last: the server has answered 0, the room is cleared, the session is closed and
    // the disconnect hook has run.
    Request("center.sessionHandler.del", nullptr, [this, over](int error, const JSON&) {
      logInfo("startDisconnectGame err = ", error);
      if (error != 0) return onShowErrorMsg("startDisconnectGame error");
      pluginGame().local_room_type.clear();
      pluginGame().local_room_no = 0;
      close();
      onDisconnectorSuccess();
      over();
    });
  });
}

void thirdPartyGame::close() {
  // Several paths lead here, among them the road's end, the main session's closing and
  // `destroyed`; only the first gets through. Before `Init` the flag is false as well, so the
  // empty `road_` is not touched.
  if (!std::exchange(isOpen_, false)) return;
  road_->stop();
  withoutNetwork_.reset();
  if (socket_) socket_->CloseClient();
  // Each request still counted gets its end here: with 3 open the hook runs 3 times, and the
  // waiting box is left with none.
  for (; openRequests_ > 0; --openRequests_) setRequestEnd();
}
