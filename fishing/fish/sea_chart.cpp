/*
 * Turns the server's groups and waves into fish records. The constructor reads kinds and paths
 * into maps and keeps formations and waves as JSON, to be looked up when a group or wave is laid
 * out. Both ways of laying out first drop what starts too far from now, then make one record for
 * each listed number, with its id, first second, path and offset.
 */
#include "fishing/fish/sea_chart.h"

#include "engine/base/log.h"
#include "engine/text/format.h"

namespace {

Vec2 pointOf(const JSON::Value& pair) { return {pair[0].f(), pair[1].f()}; }

template <class Entry> const Entry* entryOf(const std::map<std::string, Entry>& entries, const std::string& name) {
  const auto found = entries.find(name);
  return found == entries.end() ? nullptr : &found->second;
}

// Times are added up later, and one from the end of the world would overflow there.
bool startsNear(const JSON& record, std::int64_t timestamp) {
  constexpr double day = 86400;
  // Subtracted as doubles, because whole numbers could already overflow here.
  if (std::abs(record["start"].d() - static_cast<double>(timestamp)) <= day) return true;
  logError("the fish ", record["groupID"].str(), " start at ", record["start"].str(), ", and it is ", timestamp);
  return false;
}

// The entry of that number among those of one kind.
const JSON::Value* waveFish(const JSON::Value& layout, const std::string& kind, int number) {
  for (const auto& [_, fish] : layout) {
    // Only entries of the right kind count down: in the order A, B, A, number 1 of A is the third
    // entry.
    if (fish["id"].str() == kind && number-- == 0) return &fish;
  }
  return nullptr;
}

}  // namespace

FishType fishTypeOf(const std::string& kind) {
  // The order of the tests matters: an "I" anywhere wins, and "BS" must come before "B", or every
  // boss would count as golden.
  if (contains(kind, "I")) return FishType::ITEM;
  if (kind.starts_with("BS")) return FishType::BOSS;
  return kind.starts_with("B") ? FishType::GOLDEN : FishType::NORMAL;
}

SeaChart::SeaChart(const JSON& chart) : formations_(chart["formations"].json()), waves_(chart["waves"].json()) {
  for (const auto& [name, entry] : chart["kinds"]) {
    // A kind's index is the count of kinds read before it. It is sent to others, so all clients
    // need the same kinds in the same order.
    kinds_.emplace(name, Kind{name, static_cast<int>(kinds_.size()), entry["oneByOneInterval"].i()});
  }
  for (const auto& [name, entry] : chart["paths"]) {
    std::vector<Vec2> points;
    for (const auto& [_, point] : entry["points"]) points.push_back(pointOf(point));
    Path read{BezierSpline(std::move(points)), {}};
    for (const auto& [_, second] : entry["animationEvent"]) read.animationEvent.push_back(second.i());
    paths_.emplace(name, std::move(read));
  }
}

const SeaChart::Kind* SeaChart::kind(const std::string& name) const { return entryOf(kinds_, name); }
const SeaChart::Path* SeaChart::path(const std::string& name) const { return entryOf(paths_, name); }

std::string SeaChart::GenerateID(const std::string& groupID, int index) {
  return groupID + "_" + std::to_string(index);
}

int SeaChart::Speed2Duration(const std::string& lineName, int speed) const {
  constexpr int scriptedWindow = 6;
  // Asked first, since a scripted path lasts as long at any speed.
  if (contains(lineName, "SL")) return scriptedWindow;
  const Path* line = path(lineName);
  // A path 5400 long at speed 20 takes 5400 / 30 / 20 = 9 seconds; fractions are cut off. The test
  // of the speed also keeps 0 from being divided by.
  return line && speed > 0 ? line->spline.totalDistance() / 30 / speed : 0;
}

SeaChart::Groups SeaChart::TranslateFishes(const JSON& groups, std::int64_t timestamp) const {
  Groups result;
  for (const auto& [_, group] : groups) {
    if (!startsNear(group.json(), timestamp)) continue;
    const bool isLivingBoss = contains(group["type"].str(), "BS") && timestamp < group["expire"].l();
    // The first living boss in the order of the list counts, even if a later one starts earlier.
    if (isLivingBoss && result.bossStart == -1) result.bossStart = group["start"].l();
    layOutGroup(group, result.fishes);
  }
  return result;
}

void SeaChart::layOutGroup(const JSON::Value& group, std::vector<FishRecord>& into) const {
  const std::string &groupID = group["groupID"].str(), &formation = group["formation"].str();
  const Kind* member = kind(group["type"].str());
  // In "fn000" the fish follow each other: with a start at 1000 and an interval of 2, number 3
  // begins at 1006. In other formations, or with an unknown kind, all begin together and only
  // their offsets part them.
  const std::int64_t interval = formation == "fn000" && member ? member->oneByOneInterval : 0;
  for (const auto& [_, entry] : group["number"]) {
    const int number = entry.i();
    into.push_back({.id = GenerateID(groupID, number),
                    .groupID = groupID,
                    .groupIndex = number,
                    .begin = group["start"].l() + number * interval,
                    .speed = group["speed"].i(),
                    .fish = group["type"].str(),
                    .type = group["path"].str(),
                    .reverse = group["dir"].i() != 1,
                    .offset = pointOf(formations_[formation][number])});
  }
}

std::vector<FishRecord> SeaChart::layOutWave(const JSON& wave, std::int64_t timestamp) const {
  // Halves go to the even neighbour: 2.5 becomes 2 and 3.5 becomes 4. Clients that rounded
  // otherwise would see the fish a second apart.
  const auto rounded = [](const JSON::Value& number) { return toWhole<int>(roundHalfToEven(number.d())); };
  const std::string& groupID = wave["groupID"].str();
  std::vector<FishRecord> fishes;
  if (!startsNear(wave, timestamp)) return fishes;
  for (const auto& [_, entry] : wave["fishList"]) {
    const std::string& type = entry["type"].str();
    for (const auto& member : entry["number"]) {
      const int number = member.value.i();
      const JSON::Value* fish = waveFish(waves_[wave["pid"].str()], type, number);
      if (!fish) {
        logError("the wave ", wave["pid"].str(), " has no fish ", number, " of the kind ", type);
        continue;
      }
      // Numbers count within a kind here, so the id needs the kind as well; else number 0 of two
      // kinds would be one fish. `reverse` stays false: a wave swims its paths forwards.
      fishes.push_back({.id = GenerateID(groupID + type, number),
                        .groupID = groupID,
                        .groupIndex = number,
                        .begin = wave["start"].l() + rounded((*fish)["delay"]),
                        .speed = rounded((*fish)["speed"]),
                        .fish = type,
                        .type = (*fish)["lineID"].str(),
                        .offset = pointOf((*fish)["startPos"])});
    }
  }
  return fishes;
}
