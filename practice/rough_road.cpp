/*
 * Plays a bad connection: it cuts or delays calls, leaves out members that say little, brings old
 * values back and sends some pushes twice. trouble decides the fate of a call, the two told
 * methods thin out replies and pushes, and push may queue a copy that outdate withdraws once it is
 * no longer true. The "rough" documents, read by habitsOf, say what each message can bear, and
 * weather_ decides whether it happens. mutex_ is held around weather_, lines_ and memories_;
 * isFair takes it too, so code that already holds it asks weather_ directly.
 */
#include "practice/rough_road.h"

#include <algorithm>
#include <utility>

namespace practice {
namespace {

// These are all seconds.
constexpr double longestDelay = 3, shortestCut = 1, longestCut = 8;
constexpr double calmAfterLogin = 20, calmAfterCut = 30;
constexpr double longestRepeat = 30;
constexpr double soonestCopy = 0.3, latestCopy = 2;

using Visit = std::function<void(const JSON& holder, const std::string& member)>;

// Calls it for each member that the path leads to.
void follow(const JSON& document, const std::string& path, const Visit& act) {
  if (!document) return;
  const std::size_t point = path.find('.');
  const std::string name = path.substr(0, point);
  // Names are gathered first and acted on after the walk, because the action may remove members
  // from the very document being walked. The path "list.*.gold" reaches "gold" in every member of
  // "list".
  std::vector<std::string> ends;
  for (const auto& member : document) {
    if (name != "*" && name != member.name) continue;
    if (point == path.npos) ends.push_back(member.name);
    else follow(member.value.json(), path.substr(point + 1), act);
  }
  for (const std::string& end : ends) act(document, end);
}

// Whether a push of these habits is no longer true after that event.
bool endsWith(const JSON& habits, std::string_view event) {
  for (const auto& [_, one] : habits["until"]) {
    if (one.str() == event) return true;
  }
  return false;
}

}  // namespace

void RoughRoad::set(const Weather& weather) {
  const std::lock_guard lock(mutex_);
  weather_ = weather;
}

bool RoughRoad::isFair() const {
  const std::lock_guard lock(mutex_);
  return weather_.isFair();
}

Fault RoughRoad::trouble(const Call& call) {
  const std::lock_guard lock(mutex_);
  if (weather_.isFair()) return {};
  const std::string name = call.road + "/" + call.route;
  const bool isOnWeb = call.road == "web";
  const double now = world_.timers.now();
  Line& line = lines_[call.road];
  // A call without a player on such a road comes before the login, which gets 20 seconds without a
  // cut.
  if (!isOnWeb && !call.player) line.calmUntil = now + calmAfterLogin;

  if (!isOnWeb && now > line.calmUntil && weather_.strikes("cut", name, 4)) {
    // Keeps cuts apart: after one at second 100, the next can come only after second 130.
    line.calmUntil = now + calmAfterCut;
    Random& chance = weather_.chance("cut", name);
    const bool isRequestLost = chance.whole(0, 2) == 0;  // else its answer
    return {.kind = "cut", .seconds = chance.real(shortestCut, longestCut), .body = isRequestLost ? "lost" : ""};
  }

  if (!weather_.has("late")) return {};
  // Squaring makes short delays more common than long ones: a share of 0.5 gives 0.75 seconds, not
  // 1.5.
  const double share = weather_.chance("late", name).real(), due = now + longestDelay * share * share;
  if (isOnWeb) return {.kind = "late", .seconds = due - now};
  // Answers on one road must not overtake each other. If an earlier one is due at second 12 and
  // this one at 11, this one waits until 12 as well. Web requests are independent and skip this.
  line.answeredUntil = std::max(line.answeredUntil, due);
  return {.kind = "late", .seconds = line.answeredUntil - now};
}

void RoughRoad::hear(const Call& call) {
  if (!call.player || call.road == "web") return;
  // Habits name events without what precedes the last point. If there is no point, npos + 1 is 0
  // and the whole route counts.
  outdate(call.road, call.player->gid, call.route.substr(call.route.rfind('.') + 1));
}

void RoughRoad::push(const Push& push, const Send& send) {
  // Done before sending, so that an older copy of the same push cannot arrive after the new one.
  outdate(push.road, push.gid, push.name);
  send(push);
  if (isFair() || !habitsOf("push/" + push.name)["twice"].boolean()) return;
  // Negative means no copy, zero one at once, anything else one after that many seconds. The lock
  // ends with this lambda, so it is not held while sending.
  const double delay = [&] {
    const std::lock_guard lock(mutex_);
    if (!weather_.strikes("again", push.name, 2)) return -1.0;
    Random& chance = weather_.chance("again", push.name);
    return chance.whole(0, 2) == 0 ? 0 : chance.real(soonestCopy, latestCopy);
  }();
  if (delay == 0) send(push);
  if (delay <= 0) return;
  const std::uint64_t copy = ++copiesMade_;
  copies_[copy] = {push, standingOf(world_.players.withGid(push.gid))};
  // The timer knows only the number of the copy. Erasing the entry from copies_ is therefore
  // enough to call it off.
  world_.timers.after(delay, [=, this] {
    const std::lock_guard lock(world_.mutex);
    sendAgain(copy, send);
  });
}

void RoughRoad::sendAgain(std::uint64_t copy, const Send& send) {
  // Taken out of the map, so it goes out once at most; nothing is found if outdate was quicker.
  const auto found = copies_.extract(copy);
  if (!found) return;
  auto& [push, standing] = found.mapped();
  const JSON& habits = habitsOf("push/" + push.name);
  // A copy that speaks of money is dropped if the player's standing has changed since the first
  // sending, even when no event announced it.
  if (endsWith(habits, "money") && standing != standingOf(world_.players.withGid(push.gid))) return;
  if (const std::string& clock = habits["clock"].str(); !clock.empty()) {
    const JSON body = JSON::Parse(push.body);
    // The copy has to carry the time at which it really leaves.
    if (body.has(clock)) body.Set(clock, static_cast<std::int64_t>(world_.timers.now()));
    push.body = body.ToString();
  }
  send(push);
}

void RoughRoad::outdate(const std::string& road, const std::string& gid, const std::string& event, bool isLogin) {
  // An empty road or gid, on either side, fits every other.
  const auto meet = [](const std::string& a, const std::string& b) { return a.empty() || b.empty() || a == b; };
  std::erase_if(copies_, [&](const auto& entry) {
    const Push& push = entry.second.push;
    if (!meet(push.road, road) || !meet(push.gid, gid)) return false;
    return isLogin || push.name == event || endsWith(habitsOf("push/" + push.name), event);
  });
}

RoughRoad::Standing RoughRoad::standingOf(const Player* player) {
  // An empty standing means that nothing is known, and told takes it for the time before a login.
  if (!player) return {};
  const Money &wallet = player->ledger.wallet, &credit = player->ledger.credit;
  const auto level = static_cast<double>(player->level), vip = static_cast<double>(player->vip);
  // The keys are the names that messages use for their members, so thinOut can look a member up
  // directly.
  return {{"gold", wallet.gold}, {"chip", wallet.chip},      {"gem", wallet.gem},      {"level", level},
          {"vip", vip},          {"nowVIP", vip},            {"betVIP", vip},          {"payVIP", vip},
          // A message may mean the wallet or what lies in a game.
          {"game gold", credit.gold}, {"game chip", credit.chip}, {"game gem", credit.gem}};
}

JSON RoughRoad::told(const Call& call, const Standing& before, const JSON& reply) {
  const Standing now = standingOf(call.player);
  // Noted even in fair weather, so the next push is compared with what held at this reply.
  if (call.player) standings_[call.player->gid] = now;
  const bool isLogin = call.player && before.empty() && call.road != "web";
  if (isLogin) outdate(call.road, call.player->gid, "", true);
  const std::string name = call.road + "/" + call.route;
  const JSON& habits = habitsOf(name);
  if (!habits || isFair() || reply["error"].i() != 0) return reply;
  const JSON poorer = JSON::Parse(reply.ToString());  // a domain may keep its document
  thinOut(name, poorer["data"].json(), before, now);
  for (const auto& [_, member] : habits["repeats"]) {
    // The gid is part of the key, so one player's values never turn up in another's reply.
    repeat(name + " " + call.player->gid, member.str(), poorer["data"].json());
  }
  return poorer;
}

std::string RoughRoad::told(const std::string& push, const std::string& gid, const std::string& body) {
  // For the first message to a gid the old standing is empty, and then none of its values counts
  // as unchanged.
  const Standing now = standingOf(world_.players.withGid(gid)), before = std::exchange(standings_[gid], now);
  const std::string name = "push/" + push;
  const JSON& habits = habitsOf(name);
  if (!habits || isFair()) return body;
  const JSON poorer = JSON::Parse(body);
  thinOut(name, poorer, before, now);
  return poorer.ToString();
}

void RoughRoad::thinOut(const std::string& name, const JSON& message, const Standing& before, const Standing& now) {
  const std::lock_guard lock(mutex_);
  if (!weather_.has("sparse")) return;
  const auto isAsBefore = [&](const std::string& what) {
    const auto present = now.find(what);
    // A name that has no value now counts as unchanged. That lets "level" pass in saysNothing
    // although there is no "game level".
    return present == now.end() || (before.contains(what) && before.find(what)->second == present->second);
  };
  const auto saysNothing = [&](const std::string& member, const JSON::Value& value) {
    // The wallet may be the same while the credit went from 20 to 0; "gold" then still says
    // something and stays.
    if (now.contains(member)) return isAsBefore(member) && isAsBefore("game " + member);
    return value.json() ? value.empty() : value.str().empty() || value.str() == "0";
  };
  const auto thin = [&](const JSON& holder, const std::string& member) {
    if (!holder.has(member)) return;
    // A member may vanish, turn null or stay, since a client must cope with all three.
    const int fate = weather_.chance("sparse", name + " " + member).whole(0, 3);
    if (fate == 0) holder.Remove(member);
    if (fate == 1) holder.Set(member, nullptr);
  };
  const JSON& habits = habitsOf(name);
  for (const auto& [_, path] : habits["spares"]) {
    follow(message, path.str(), [&](const JSON& holder, const std::string& member) {
      if (saysNothing(member, holder[member])) thin(holder, member);
    });
  }
  // Unlike the spares, these may go whatever they say.
  for (const auto& [_, path] : habits["optional"]) follow(message, path.str(), thin);
}

void RoughRoad::repeat(const std::string& what, const std::string& member, const JSON& data) {
  const std::lock_guard lock(mutex_);
  const double now = world_.timers.now();
  Memory& memory = memories_[what + " " + member];
  // A value that is there is remembered; a missing one may come back for less than 30 seconds.
  // Bringing it back does not renew its time, so it cannot live on by being repeated.
  if (data[member].exist()) memory = {data[member], now};
  else if (memory.value.exist() && now < memory.time + longestRepeat && weather_.strikes("again", what, 2))
    data.Set(member, memory.value);
}

const JSON& RoughRoad::habitsOf(const std::string& name) {
  // Read once, on first use, and merged into one document keyed by message name. Later changes to
  // the files go unnoticed.
  if (!habits_) {
    habits_ = {};
    for (const std::string& domain : world_.replies.routes("rough")) {
      for (const auto& [message, habit] : world_.replies.document("rough/" + domain)) habits_.Add(message, habit);
    }
  }
  return habits_[name].json();
}

}  // namespace practice
