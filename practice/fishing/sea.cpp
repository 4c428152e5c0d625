/*
 * Keeps the fish of a table as groups and works out where each one is from the time alone. `send`
 * and `sendParade` add groups with a start, a path and a speed; `progressOf` turns the time into a
 * share of the path, and `fishOf` turns that into a position. `remove` takes out single fish,
 * while `replenish` forgets those that have left. Between its calls `holds` and `inView` check the
 * progress for themselves.
 */
#include "practice/fishing/sea.h"

#include <algorithm>
#include <numeric>

namespace practice {

namespace {

constexpr const char* singleFile = "fn000";
constexpr int announcedAhead = 2;  // seconds
constexpr int bossAhead = 5;
constexpr int scriptedWindow = 6;  // seconds after which a client no longer shows a scripted appearance
constexpr int fullSea = 100;       // fish on their way at the very most; about half are in view

}  // namespace

Sea::Sea(JSON chart, Random& random) : chart_(std::move(chart)), random_(random) {
  for (const auto& [name, path] : chart_["paths"]) {
    std::vector<Vec2> points;
    for (const auto& [_, point] : path["points"]) points.push_back({point[0].f(), point[1].f()});
    paths_.emplace(name, BezierSpline(std::move(points)));
  }
}

// Plays the last 40 seconds one by one, oldest first, so the groups are already spread along their
// paths. The records are dropped here; `groups` gives them to a newcomer.
void Sea::stock(double now) {
  for (int ago = 40; ago > 0; --ago) replenish(now - ago);
}

// At most one group sets out in a call. With fewer than 60 fish one is certain, with 80 the chance
// is 20 in 40, and from 100 on there is none.
JSON Sea::replenish(double now) {
  std::size_t swimming = 0;
  for (Group& group : groups_) {
    std::erase_if(group.numbers, [&](int number) { return progressOf(group, number, now) >= 1; });
    swimming += group.numbers.size();
  }
  // This also clears away the groups that `remove` has emptied.
  std::erase_if(groups_, [](const Group& group) { return group.numbers.empty(); });
  const JSON sent(0);
  // The emptier it is, the likelier a new group, so they come spread out in time.
  if (random_.real(0, 40) < fullSea - static_cast<double>(swimming)) sent.Add(send({{"type", drawKind()}}, now));
  return sent;
}

// By their "share"; of a kind that swims alone, only one is there at a time.
std::string Sea::drawKind() {
  // Shares of 3 and 1 make four lots, so the first kind comes in three of four draws. At least one
  // lot must be left, or `at` throws.
  std::vector<std::string> lots;
  for (const auto& [name, kind] : chart_["kinds"]) {
    const bool isThere = std::ranges::count(groups_, name, &Group::type) > 0;
    if (kind["alone"].boolean() && isThere) continue;
    lots.insert(lots.end(), static_cast<std::size_t>(kind["share"].i()), name);
  }
  return lots.at(static_cast<std::size_t>(random_.whole(0, static_cast<int>(lots.size()))));
}

// One of the ordinary paths, and if it can be, none that is in use.
std::string Sea::drawPath() {
  std::string name;
  // After 20 draws a path in use is taken rather than none. If no ordinary one has turned up, the
  // name stays empty and `send` gives no record.
  for (int tries = 0; tries < 20; ++tries) {
    const auto drawn = std::next(paths_.begin(), random_.whole(0, static_cast<int>(paths_.size())));
    if (!drawn->first.starts_with('L')) continue;
    name = drawn->first;
    if (std::ranges::count(groups_, name, &Group::path) == 0) break;
  }
  return name;
}

JSON Sea::send(const JSON& wish, double now) {
  const JSON::Value& kind = chart_["kinds"][wish["type"].str()];
  // The default is worked out even if the wish names the key, so random numbers are used up either
  // way.
  const auto wished = [&](const char* key, const JSON::Value& drawn) { return wish.has(key) ? wish[key] : drawn; };
  const JSON::Value& formations = kind["formations"];
  const JSON::Value& own = kind["paths"];
  const bool isBoss = wish["type"].str().starts_with("BS");  // clients look for the kind in its id
  // The start lies "ago" seconds back, so the negative default puts it ahead: sent at 100, a group
  // starts at 102 and a boss at 105. The speed is at least 1 because `durationOf` divides by it.
  Group group{.id = "G" + std::to_string(++groupsSent_) + (isBoss ? wish["type"].str() : ""),
              .type = wish["type"].str(),
              .path = wished("path", own.empty() ? drawPath() : own[random_.whole(0, own.count())]).str(),
              .formation = wished("formation", formations[random_.whole(0, formations.count())]).str(),
              .start = static_cast<std::int64_t>(now) - wished("ago", -(isBoss ? bossAhead : announcedAhead)).i(),
              .speed = std::max(wished("speed", kind["speed"]).i(), 1),
              .dir = wished("dir", random_.whole(0, 2)).i()};
  // Checked before the group is stored, so that `at` finds its path later. A refused wish still
  // uses up a group number.
  if (!kind.exist() || !paths_.contains(group.path)) return nullptr;
  const bool isFile = group.formation == singleFile;
  // `whole` leaves out its upper end, hence the + 1: a "file" of 3 and 6 gives 3 to 6 fish.
  const int usual = isFile ? random_.whole(kind["file"][0].i(), kind["file"][1].i() + 1)
                           : chart_["formations"][group.formation].count();
  group.numbers.resize(static_cast<std::size_t>(std::clamp(wished("count", usual).i(), 1, 100)));
  std::iota(group.numbers.begin(), group.numbers.end(), 0);
  return recordOf(groups_.emplace_back(std::move(group)));
}

JSON Sea::recordOf(const Group& group) const {
  return {{"groupID", group.id},
          {"type", group.type},
          {"start", group.start},
          {"expire", group.start + durationOf(group)},
          {"formation", group.formation},
          {"speed", group.speed},
          {"path", group.path},
          {"dir", group.dir},
          {"number", group.numbers},
          {"interval", chart_["kinds"][group.type]["oneByOneInterval"]}};
}

JSON Sea::groups(double now) const {
  const JSON records(0);
  for (const Group& group : groups_) {
    const bool isMissed = group.path.starts_with("SL") && now >= static_cast<double>(group.start + scriptedWindow);
    // Parade fish are left out because a newcomer learns of them from the "migration" of
    // `Programme::describe`.
    if (!group.paradeOffset && !isMissed) records.Add(recordOf(group));
  }
  return records;
}

// A parade has many groups under one id, so one that still swims is enough. Numbers stay in
// ascending order, so the last one is also the last to leave in a single file.
bool Sea::holds(const std::string& groupID, double now) const {
  return std::ranges::any_of(groups_, [&](const Group& group) {
    return group.id == groupID && !group.numbers.empty() && progressOf(group, group.numbers.back(), now) < 1;
  });
}

void Sea::sweep() {
  std::erase_if(groups_, [](const Group& group) { return !group.type.starts_with('I'); });
}

// All fish of a parade share one group id, so only type and number tell them apart. The numbers
// run for each type: fish of types A, B, A become A 0, B 0 and A 1.
JSON Sea::sendParade(const std::string& groupID, const std::string& pid, std::int64_t start) {
  std::map<std::string, int> counted;
  for (const auto& [_, fish] : chart_["waves"][pid]) {
    groups_.push_back({.id = groupID,
                       .type = fish["id"].str(),
                       .path = fish["lineID"].str(),
                       .start = start + fish["delay"].i(),
                       .speed = fish["speed"].i(),
                       .numbers = {counted[fish["id"].str()]++},
                       .paradeOffset = Vec2{fish["startPos"][0].f(), fish["startPos"][1].f()}});
  }
  return paradeList();
}

JSON Sea::paradeList() const {
  std::map<std::string, std::vector<int>> living;
  for (const Group& group : groups_) {
    if (group.paradeOffset && !group.numbers.empty()) living[group.type].push_back(group.numbers.front());
  }
  const JSON list(0);
  for (const auto& [type, numbers] : living) list.Add(JSON{{"type", type}, {"number", numbers}});
  return list;
}

int Sea::durationOf(const Group& group) const {
  if (group.path.starts_with("SL")) return chart_["kinds"][group.type]["oneByOneInterval"].i();
  // A length of 1800 at speed 2 takes 1800 / 30 / 2 = 30 seconds. The minimum of 1 keeps
  // `progressOf` from dividing by 0 on a short path.
  return std::max(paths_.at(group.path).totalDistance() / 30 / group.speed, 1);
}

// Negative before the start. In a single file each fish sets out one interval after the one
// before: with start 100, interval 2 and duration 20, number 3 starts at 106 and is halfway at
// 116.
double Sea::progressOf(const Group& group, int number, double now) const {
  const int interval = group.formation == singleFile ? chart_["kinds"][group.type]["oneByOneInterval"].i() : 0;
  return (now - static_cast<double>(group.start + number * interval)) / durationOf(group);
}

Sea::Fish Sea::fishOf(const Group& group, int number, double now) const {
  const JSON& kinds = chart_["kinds"].json();
  // Searched for because its place in the list is needed as `kindIndex`. The type has to be among
  // the kinds: `send` sees to that, and for a parade the chart has to.
  const auto kind = std::find_if(kinds.begin(), kinds.end(), [&](const auto& one) { return one.name == group.type; });
  const JSON::Value& offset = chart_["formations"][group.formation][number];
  const double progress = progressOf(group, number, now);
  // With "dir" 0 the path is swum from its end: progress 0.25 gives the point at 0.75.
  const Vec2 point = paths_.at(group.path).GetPoint(group.dir == 1 ? progress : 1 - progress);
  // A list holds the least and then the most; a single number serves as both.
  const JSON::Value& pays = kind->value["payout"];
  return {.groupID = group.id,
          .type = group.type,
          .number = number,
          .id = group.id + (group.paradeOffset ? group.type : "") + "_" + std::to_string(number),
          .kindIndex = static_cast<int>(kind - kinds.begin()),
          .payout = (pays.isArray() ? pays[1] : pays).i(),
          .payoutMini = (pays.isArray() ? pays[0] : pays).i(),
          .position = point + group.paradeOffset.value_or(Vec2{offset[0].f(), offset[1].f()})};
}

// Goes by the living numbers alone, so it also finds a fish that has not come into view yet.
std::optional<Sea::Fish> Sea::find(const std::string& groupID, const std::string& type, int number, double now) const {
  for (const Group& group : groups_) {
    const bool lives = group.id == groupID && group.type == type && std::ranges::count(group.numbers, number) > 0;
    if (lives) return fishOf(group, number, now);
  }
  return std::nullopt;
}

std::vector<Sea::Fish> Sea::inView(double now) const {
  std::vector<Fish> seen;
  for (const Group& group : groups_) {
    for (const int number : group.numbers) {
      const double progress = progressOf(group, number, now);
      if (progress <= 0 || progress >= 1) continue;  // a scripted path has no ends that lie out of sight
      Fish fish = fishOf(group, number, now);
      if (Rect::around({}, {1280, 720}).contains(fish.position)) seen.push_back(std::move(fish));
    }
  }
  return seen;
}

// The others keep their numbers, which give their places in the formation and their turns in a
// file.
void Sea::remove(const Fish& fish) {
  for (Group& group : groups_) {
    if (group.id == fish.groupID && group.type == fish.type) std::erase(group.numbers, fish.number);
  }
}

}  // namespace practice
