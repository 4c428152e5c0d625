#include "session/web/http.h"

#include "engine/engine.h"
#include "session/json/unpack.h"
#include "session/socket/network.h"

namespace {

// Runs on the thread of the transfers, so that long answers don't hold up a frame. No document if the answer is worthless.
JSON parsed(const std::string& text) {
  const JSON reply = JSON::Parse(text);
  return unpackData(reply) ? reply : nullptr;
}

}  // namespace

Http::Http(const std::string& authorities) : transfers_(authorities) {}

void Http::Request(const std::string& url, const JSON& json, Completion next) {
  if (!NetWorkManager::isConnect()) {
    next(-1, nullptr);
    return;
  }
  const int call = ++calls_;
  const Call end = engine().calls().after(this, timeout, [this, call] { answer(call, -2, nullptr); });
  waiting_.emplace(call, Waiting{std::move(next), end});
  using Outcome = Transfers::Outcome;
  const auto finished = [this, call](Outcome outcome, const std::string& text) {
    // What is lost, or no answer at all, may still be on its way as far as the caller knows: its time runs out.
    if (outcome != Outcome::Refused && text.size() < 2) return;
    handler_.EnqueueMainThread([this, call, reply = parsed(text)] { read(call, reply); });
  };
  transfers_.start({.url = url, .json = json ? json.ToString() : "{}", .longest = timeout, .finished = finished});
}

void Http::read(int call, const JSON& reply) {
  const int error = reply.has("error") ? reply["error"].i() : -1;
  const bool gaveUp = reply["code"].i() == 500 && !(reply.has("error") && reply.has("data"));
  if (gaveUp) answer(call, -2, nullptr);
  else answer(call, error, reply["data"].json());
}

void Http::answer(int call, int error, const JSON& data) {
  auto done = waiting_.extract(call);
  if (!done) return;  // its time had run out
  done.mapped().end.cancel();
  done.mapped().next(error, data);
}
