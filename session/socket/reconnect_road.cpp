/*
 * Brings a lost session back by repeated logins and then sends again what was kept meanwhile. A
 * failed request enters through the hook set by guard, joins the list and starts tryLogin; the
 * owner's login reports through its Try to endLogin, which sends the list, pauses for another try
 * or ends the road. The phase decides what a new request or failure does, and the number in try_
 * makes answers to earlier tries count for nothing.
 */
#include "session/socket/reconnect_road.h"

#include "engine/base/log.h"
#include "engine/engine.h"

ReconnectRoad::ReconnectRoad(pomeloBehaviour& socket, int maxTries) : reconnectMax(maxTries), socket_(socket) {
  socket.closed.add(*this, [this] {
    stop();
    socket_->reqRetry = nullptr;
  });
}

ReconnectRoad::~ReconnectRoad() {
  if (socket_) socket_->reqRetry = nullptr;
  dismiss();
}

void ReconnectRoad::guard() {
  socket_->reqRetry = [this](const std::string& route, const pomeloBehaviour::Sending& resend) {
    keep(resend, route);
    // At once, the clients of a server in trouble would storm it. A new cut is no such answer.
    const bool gaveUp = phase_ == Phase::Sending && socket_->mState == pomeloBehaviour::STATE::CONNECT;
    // Still connected while sending means that the server gave up on the resend, so the next try
    // waits 3 seconds. In the other cases go starts a login, or does nothing if one is under way
    // or due.
    if (gaveUp) rest(breath);
    else go();
  };
}

void ReconnectRoad::request(const std::string& route, const JSON& data, RequestKind kind, Completion next,
                            pomeloBehaviour::Lapse hasLapsed) {
  // Once admit was called, requests pass directly even though the login itself hasn't ended.
  const bool isShut = phase_ == Phase::Pausing || (phase_ == Phase::LoggingIn && !isAdmitted_);
  if (!isShut) return socket_->Request(0, route, data, kind, std::move(next), std::move(hasLapsed));
  if (kind == RequestKind::Plain) return next(-1, nullptr);
  // The caller may go on with its document.
  const auto send = [=, this, text = data.ToString()](const std::function<void()>& answered) {
    const auto answer = [answered, next](int error, const JSON& reply) {
      answered();
      next(error, reply);
    };
    socket_->Request(0, route, JSON::Parse(text), kind, answer, hasLapsed);
  };
  keep(send, route);
}

void ReconnectRoad::forget(const std::string& routes) {
  std::erase_if(list_, [&](const Kept& one) { return one.route.starts_with(routes); });
  socket_->forget(routes);
  // It has paused only for the sake of these.
  const bool stands = isAdmitted_ && socket_->mState == pomeloBehaviour::STATE::CONNECT;
  if (phase_ == Phase::Pausing && list_.empty() && stands) end(End::Recovered);
}

void ReconnectRoad::go() {
  // While the list is being sent, whatever comes here is a new failure.
  if (phase_ == Phase::Resting || phase_ == Phase::Sending) tryLogin();
}

void ReconnectRoad::tryQuietly() {
  if (phase_ != Phase::Resting || socket_->mState == pomeloBehaviour::STATE::CONNECT) return;
  isQuiet_ = true;
  tryLogin();
}

void ReconnectRoad::giveUpQuietly() {
  stop();
  // Takes back the one that tryLogin added, so a quiet try uses up none of the allowed ones.
  --reconnectCount;
  socket_->dropLine();  // the login may have come half the way
}

void ReconnectRoad::stop() {
  phase_ = Phase::Resting;
  isQuiet_ = false;
  ++try_;
  pausing_.cancel();
  list_.clear();
}

void ReconnectRoad::tryLogin() {
  // With reconnectMax 5 the counts 0 to 5 pass, which makes six tries; the seventh call gives up.
  if (reconnectCount > reconnectMax) return end(End::GivenUp);
  phase_ = Phase::LoggingIn;
  isAdmitted_ = false;
  ++reconnectCount;
  trying();
  logInfo(">> reConnect2Target[", reconnectCount, " / ", reconnectMax, "]");
  login(Try(*this, ++try_));
}

void ReconnectRoad::endLogin(Login result) {
  if (result != Login::Done && isQuiet()) return giveUpQuietly();
  isQuiet_ = false;
  if (result == Login::Refused) return end(End::Refused);
  isAdmitted_ = result == Login::Done;
  if (isAdmitted_) return sendList();
  rest(pause());
}

void ReconnectRoad::rest(double time) {
  phase_ = Phase::Pausing;
  waiting();
  pausing_ = engine().calls().after(this, time, [this] { tryLogin(); });
}

void ReconnectRoad::sendList() {
  phase_ = Phase::Sending;
  // Emptied before sending, so that requests failing on the way gather for the next round. Only a
  // round that finds nothing to send ends the road as recovered.
  const auto list = std::exchange(list_, {});
  if (list.empty()) return end(End::Recovered);
  if (reconnectCount > 3) waiting();

  const auto open = std::make_shared<std::size_t>(list.size());
  // Counts down to the next round: of three requests, the third answer calls sendList. After a
  // stop or a new login the number differs and the count has no effect.
  const auto answered = [self = Ref(this), number = try_, open] {
    if (--*open == 0 && self && self->try_ == number) self->sendList();
  };
  for (const Ref self(this); const Kept& one : list) {
    if (!self || phase_ == Phase::Resting) return;
    // The connection may be lost again on the way through the list.
    if (phase_ == Phase::Sending) one.send(answered);
    else list_.push_back(one);
  }
}

void ReconnectRoad::end(End how) {
  // Comes before the hook, so that ended finds the road at rest and may start it anew.
  stop();
  if (how == End::Recovered) reconnectCount = 0;
  ended(how);
}
