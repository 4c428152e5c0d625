#include "practice/backend.h"

#include <algorithm>

#include "engine/base/log.h"
#include "practice/routes.h"
#include "practice/social.h"

namespace practice {
namespace {

// Whether the request's route is the wanted one or, after a slash, ends with it. An empty one fits all.
bool fits(const std::string& route, const std::string& wanted) {
  return wanted.empty() || ("/" + route).ends_with(wanted.starts_with('/') ? wanted : "/" + wanted);
}

}  // namespace

JSON envelope(int code) { return {{"error", code}, {"data", JSON()}}; }

void Backend::setPlaces(const std::string& web, int gamePort) {
  world_.replies.web = web;
  world_.gamePort = gamePort;
}

Answer Backend::answer(Call& call) {
  const bool again = call.body["RETRY"].i() == 1;
  see({call.route, call.body.ToString(), again});
  const Fault fault = strike(call.route).value_or(Fault{});
  call.sample = fault.sample;

  Answer answer{fault.body.empty() ? act(call) : fault.body, fault.seconds, fault.kind};
  answer.status = call.status;
  if (fault.kind == "broken") answer.text.resize(answer.text.size() / 2);
  return answer;
}

std::string Backend::act(Call& call) {
  const std::lock_guard lock(mutex_);
  const int id = call.body["RID"].i();
  if (call.body["RETRY"].i() == 1) {
    const auto& texts = answered_[call.gid].texts;
    if (const auto earlier = texts.find(id); earlier != texts.end()) return earlier->second;
  }

  const std::string name = call.road + "/" + call.route;
  const bool knownBefore = !call.gid.empty();
  if (call.road == "game" && !knownBefore && !logsIn(name)) return envelope(1).ToString();
  const Route route = routeFor(name);
  JSON reply = route ? route(call, world_) : world_.replies.document(name, call.sample);
  if (!reply) {
    logWarning("practice has no reply for ", name);
    reply = envelope(404);
  }

  const std::string text = reply.ToString();
  if (call.gid.empty() || id == 0) return text;
  Answered& answered = answered_[call.gid];
  // A client that was started anew counts from 1 again.
  if (!knownBefore && id <= answered.newest) answered = {};
  answered.newest = std::max(answered.newest, id);
  answered.texts[id] = text;
  if (answered.texts.size() > 100) answered.texts.erase(answered.texts.begin());
  return text;
}

std::optional<std::string> Backend::file(const std::string& path, const std::string& sample) {
  const std::lock_guard lock(mutex_);
  if (path.starts_with("social/")) return social::file(path.substr(7), world_);
  if (!path.starts_with("avatars/")) return world_.downloads.file(path, sample, world_.replies);
  const auto uploaded = world_.players.picture(std::filesystem::path(path).stem());
  return uploaded ? uploaded : world_.replies.file(path, sample);
}

bool Backend::takePicture(const std::string& gid, const std::string& png) {
  const std::lock_guard lock(mutex_);
  return world_.players.setPicture(gid, png);
}

std::string Backend::push(const std::string& name, const std::string& sample) const {
  const std::lock_guard lock(mutex_);
  return world_.replies.document("push/" + name, sample).ToString();
}

std::vector<std::string> Backend::gameRoutes() const {
  const std::lock_guard lock(mutex_);
  std::vector<std::string> routes = world_.replies.routes("game");
  for (std::string& push : world_.replies.routes("push")) routes.push_back(std::move(push));
  return routes;
}

void Backend::add(Fault fault) {
  const std::lock_guard lock(mutex_);
  faults_.push_back(std::move(fault));
}

void Backend::forgetFaults() {
  const std::lock_guard lock(mutex_);
  faults_.clear();
}

std::optional<Fault> Backend::strike(const std::string& route) {
  const std::lock_guard lock(mutex_);
  const auto found = std::ranges::find_if(faults_, [&](const Fault& fault) { return fits(route, fault.route); });
  if (found == faults_.end()) return std::nullopt;
  const Fault fault = *found;
  if (found->times > 0 && --found->times == 0) faults_.erase(found);
  return fault;
}

void Backend::see(const Seen& request) {
  const std::lock_guard lock(mutex_);
  seen_.push_back(request);
  if (seen_.size() > 10000) seen_.pop_front();
}

std::vector<Backend::Seen> Backend::seen(const std::string& route) const {
  const std::lock_guard lock(mutex_);
  std::vector<Seen> requests;
  for (const Seen& request : seen_) {
    if (fits(request.route, route)) requests.push_back(request);
  }
  return requests;
}

}  // namespace practice
