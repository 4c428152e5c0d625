/*
 * Answers the client's requests and spoils some of them on purpose. A request is noted, a fault is
 * chosen, the world acts, and the fault then shapes the answer; ordered faults go before those of
 * the weather. mutex_ guards the faults and the requests seen, the world's own mutex guards the
 * world and the kept answers, and each method here holds one of them at a time.
 */
#include "practice/backend.h"

#include <algorithm>

#include "engine/base/log.h"

namespace practice {

Answer Backend::answer(Call& call) {
  const bool again = call.body["RETRY"].i() == 1;
  see({call.route, call.body.ToString(), again});
  const std::string gameID = call.gameID.empty() ? call.body["gameID"].str() : call.gameID;
  const std::optional<Fault> ordered = strike(call.route, gameID);
  const Fault fault = ordered ? *ordered : weather.trouble(call);
  call.sample = fault.sample;

  // A fault with a body of its own takes the place of the world's answer, and the world doesn't
  // act at all. With other faults it has acted, even if the text is then cut in half.
  Answer answer{fault.body.empty() ? act(call) : fault.body, fault.seconds, fault.kind};
  answer.status = call.status;
  if (fault.kind == "broken") answer.text.resize(answer.text.size() / 2);
  return answer;
}

std::string Backend::act(Call& call) {
  const std::lock_guard lock(world_.mutex);
  // knownBefore is noted now because an entrance route can give the call its player while the
  // world answers.
  const bool onWeb = call.road == "web", knownBefore = call.player;
  if (onWeb) call.player = world_.players.withGid(call.body["gid"].str());
  else if (!knownBefore && !world_.isEntrance(call)) return envelope(1).ToString();

  const int id = call.body["RID"].i();
  if (knownBefore && call.body["RETRY"].i() == 1) {
    const auto& texts = answered_[call.road + "/" + call.player->gid].texts;
    // A repeated request gets its first answer again, so that nothing is paid or booked twice. If
    // none was kept, it runs like a new one.
    if (const auto earlier = texts.find(id); earlier != texts.end()) return earlier->second;
  }

  // Has to be taken before the world answers, which may change the player; told needs the earlier
  // standing.
  const auto before = RoughRoad::standingOf(call.player);
  weather.hear(call);
  JSON reply = world_.answer(call);
  if (!reply) {
    logWarning("practice has no reply for ", call.road, "/", call.route);
    reply = envelope(404);
  }

  const std::string text = weather.told(call, before, reply).ToString();
  if (onWeb || !call.player || id == 0) return text;
  Answered& answered = answered_[call.road + "/" + call.player->gid];
  // A client that was started anew counts from 1 again.
  if (!knownBefore && id <= answered.newest) answered = {};
  answered.newest = std::max(answered.newest, id);
  answered.texts[id] = text;
  // Drops the smallest RID, which relies on texts being sorted by it. At most 100 answers remain
  // for each road and player.
  if (answered.texts.size() > 100) answered.texts.erase(answered.texts.begin());
  return text;
}

std::optional<std::string> Backend::file(const std::string& path, const std::string& sample) {
  const std::lock_guard lock(world_.mutex);
  return world_.file(path, sample);
}

bool Backend::takePicture(const std::string& gid, const std::string& png) {
  const std::lock_guard lock(world_.mutex);
  return world_.players.setPicture(gid, png);
}

std::set<std::string> Backend::gameRoutes(const std::string& road) const {
  const std::lock_guard lock(world_.mutex);
  std::set<std::string> routes = world_.routes(road);
  routes.merge(world_.routes("push"));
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

std::optional<Fault> Backend::strike(const std::string& route, const std::string& gameID) {
  return strikeFirst([&](const Fault& fault) { return fits(route, fault.route) && fault.concerns(gameID); });
}

std::optional<Fault> Backend::strikePush(const std::string& name, const std::string& gameID) {
  return strikeFirst([&](const Fault& fault) {
    // Faults of other kinds are passed over here and stay in the list.
    return fault.route == name && fault.concerns(gameID) && (fault.kind == "late" || fault.kind == "silence");
  });
}

std::optional<Fault> Backend::strikeHandshake(bool ofLobby) {
  // A fault without a gameID is meant for the lobby's handshake, one with a gameID for a game's.
  return strikeFirst([&](const Fault& one) { return fits("handshake", one.route) && one.gameID.empty() == ofLobby; });
}

std::optional<Fault> Backend::strikeFirst(const std::function<bool(const Fault&)>& applies) {
  const std::lock_guard lock(mutex_);
  const auto found = std::ranges::find_if(faults_, applies);
  if (found == faults_.end()) return std::nullopt;
  // Copied first, since the next line may erase it. With times at 2 a fault strikes twice and is
  // gone; with 0 it is not counted and strikes until forgetFaults.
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
