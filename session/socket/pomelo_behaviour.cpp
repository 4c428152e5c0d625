/*
 * Keeps each open request in `reqlist_` under its RID until it is answered, ended, failed or
 * forgotten. Whichever comes first takes the entry out before it calls anyone, so what comes later
 * finds nothing and the caller is not told twice. Each poll first lets the client deliver what has
 * arrived, then deals with one request that has waited too long. Callbacks may close the session
 * or begin another, so the code holds on to what it still needs across such a call.
 */
#include "session/socket/pomelo_behaviour.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "session/json/unpack.h"
#include "session/socket/pomelo_client.h"

namespace {

int lastId = 0;  // one count for all sessions

// False, after a message, when it has thrown.
bool survives(const std::string& route, const std::function<void()>& act) {
  try {
    act();
    return true;
  } catch (const std::exception& error) {
    logError("a message of \"", route, "\" could not be handled: ", error.what());
    return false;
  }
}

}  // namespace

void pomeloBehaviour::created() {
  engine().messages.add(*this, [this] { poll(); });
}

void pomeloBehaviour::poll() {
  // The copy keeps the client alive through its own `poll`, even when a callback resets `client_`.
  if (const auto client = client_) client->poll();
  watchSilence();
}

// One request a frame, since what its end calls may close this session or begin another.
void pomeloBehaviour::watchSilence() {
  constexpr double longest = 60;  // seconds
  const double now = engine().clock().gameTime();
  const auto silent = std::ranges::find_if(reqlist_, [&](const auto& one) {
    return one.second.kind != RequestKind::Unseen && now - one.second.since > longest;
  });
  if (silent == reqlist_.end()) return;
  logWarning("game server: no answer to \"", silent->second.route, "\"");
  // An important one takes the line down, and with it the other open requests fail; a different
  // kind ends alone with -1.
  if (silent->second.kind == RequestKind::Important) dropLine();
  else end(silent->first, -1);
}

void pomeloBehaviour::ConnectServer(const std::string& host, int port, std::function<void(bool)> next) {
  if (client_) mState = STATE::DISCONNECT;
  // The old client goes before the requests fail, so that nothing their callers send can still go
  // out on it.
  client_.reset();
  failOpenRequests();

  forgetListeners();
  client_ = std::make_shared<PomeloClient>(engine().clock(), ServerAddress{host, port}, tls);
  client_->ready = [this, next](const JSON&) {
    mState = STATE::CONNECT;
    next(true);
  };
  client_->lost = [this, next](const std::string& reason) { lose(reason, next); };
  client_->pushed = [this](const std::string& route, const JSON& body) { push(route, body); };
}

// Also those whose turn has not come yet, when one of them ends the session.
void pomeloBehaviour::forgetListeners() {
  for (auto& [route, listeners] : listeners_) listeners.clear();
  listeners_.clear();
}

void pomeloBehaviour::push(const std::string& route, const JSON& body) {
  const auto found = listeners_.find(route);
  if (found != listeners_.end()) found->second(body);
}

void pomeloBehaviour::lose(const std::string& reason, const std::function<void(bool)>& next) {
  logWarning("game server: ", reason);
  // Holding the old client keeps its address taken, so the comparison below cannot mistake a new
  // client for it.
  const auto session = client_;
  mState = STATE::DISCONNECT;
  next(false);
  // Whoever was just told may have begun another session; then these requests have failed already.
  if (client_ == session) failOpenRequests();
}

void pomeloBehaviour::CloseClient() {
  reqlist_.clear();
  forgetListeners();
  if (client_) {
    mState = STATE::DISCONNECT;
    client_->close();
    client_.reset();
  }
  closed();
}

void pomeloBehaviour::dropLine() {
  if (!client_) return;
  // `close` does not call `lost`, so the state is changed here.
  mState = STATE::DISCONNECT;
  client_->close();
  client_.reset();
  failOpenRequests();
}

void pomeloBehaviour::Request(int id, const std::string& route, JSON data, RequestKind kind, Completion next,
                              Lapse hasLapsed) {
  if (id == 0) id = ++lastId;
  if (!data) data = JSON();
  data.Set("RID", id);
  const std::string body = data.ToString();
  const double now = engine().clock().gameTime();
  // Entered before anything can go wrong, since `end` and `fail` find the request by its id.
  // `since` starts anew with each sending, and a Plain request keeps no body because `fail` never
  // has it sent again.
  reqlist_[id] = {route, kind == RequestKind::Plain ? "" : body, kind, now, guardedAnswer(route, std::move(next)),
                  hasLapsed};
  if (hasLapsed && hasLapsed()) return end(id, lapsed);
  if (client_ && client_->isOpen()) client_->request(route, body, [this, id](const JSON& reply) { answer(id, reply); });
  else fail(id);
}

Completion pomeloBehaviour::guardedAnswer(const std::string& route, Completion next) {
  return [self = Ref(this), route, next = std::move(next)](int error, const JSON& data) {
    // `next` may destroy this component, so `self` is tested only after the call.
    if (next && !survives(route, [&] { next(error, data); }) && self) self->answerFailed();
  };
}

void pomeloBehaviour::answer(int id, JSON reply) {
  if (reply.has("CACHE")) reply = reply["CACHE"].json();  // the stored answer to a request that came again
  else if (reply["code"].i() == 500) return giveUp(id);
  if (!reply.has("error") || !reply.has("data")) return giveUp(id);

  const auto request = reqlist_.extract(id);
  if (!request) return;
  // To ask again would bring the same broken answer.
  if (unpackData(reply)) request.mapped().next(reply["error"].i(), reply["data"].json());
  else request.mapped().next(-1, nullptr);
}

void pomeloBehaviour::end(int id, int code) {
  if (const auto request = reqlist_.extract(id)) request.mapped().next(code, nullptr);
}

void pomeloBehaviour::forget(const std::string& routes) {
  // Collected first, since a caller that is told may change `reqlist_` under the loop; ids that
  // are gone by then are passed over by `end`.
  std::vector<int> ids;
  for (const auto& [id, request] : reqlist_) {
    if (request.route.starts_with(routes)) ids.push_back(id);
  }
  for (const int id : ids) end(id, forgotten);
}

// The server has the request, but no answer to it.
void pomeloBehaviour::giveUp(int id) {
  const auto request = reqlist_.find(id);
  if (request != reqlist_.end() && request->second.kind == RequestKind::Side) end(id, -1);
  else fail(id);
}

void pomeloBehaviour::fail(int id) {
  const auto request = reqlist_.extract(id);
  if (!request) return;
  Req& failed = request.mapped();
  if (failed.kind == RequestKind::Plain || !reqRetry) return failed.next(-1, nullptr);
  // Copied because `failed` is moved away in the same call.
  const std::string route = failed.route;
  reqRetry(route, resending(id, std::move(failed)));
}

void pomeloBehaviour::failOpenRequests() {
  // One after another, since what they call may close this session or begin another.
  while (!reqlist_.empty()) fail(reqlist_.begin()->first);
}

pomeloBehaviour::Sending pomeloBehaviour::resending(int id, Req request) {
  return [self = Ref(this), id, request = std::move(request)](const std::function<void()>& answered) {
    if (!self) return;
    // Parsed from the stored text each time and sent under the same RID. If this sending fails
    // too, `fail` can pass it to `reqRetry` once more, and `answered` waits for the final outcome.
    const JSON body = JSON::Parse(request.body);
    body.Set("RETRY", 1);
    const auto answer = [answered, next = request.next](int error, const JSON& data) {
      answered();
      next(error, data);
    };
    self->Request(id, request.route, body, request.kind, answer, request.hasLapsed);
  };
}

bool pomeloBehaviour::Notify(const std::string& route, const JSON& data) {
  // A request may be made before the handshake is answered, a notification not. In this state
  // `client_` is set, because the methods here that reset it leave CONNECT first.
  if (mState != STATE::CONNECT) return false;
  client_->notify(route, data ? data.ToString() : "{}");
  return true;
}

void pomeloBehaviour::On(const Tracked& owner, const std::string& eventName, std::function<void(const JSON&)> next) {
  listeners_[eventName].add(owner, [eventName, next = std::move(next)](const JSON& body) {
    survives(eventName, [&] { next(body); });
  });
}
