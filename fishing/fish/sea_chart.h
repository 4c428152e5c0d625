// What the server's short words stand for: the kinds of fish, their paths, the schools and the waves ("sea.json").
//
// The server names only a group, its kind, path, speed and first second. Every client lays the group out from this
// chart and the server's clock, and so all see the same fish at the same place.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/motion/bezier_spline.h"
#include "session/json/json.h"

enum class FishType { NORMAL, GOLDEN, BOSS, ITEM };

// Names carry meaning: "I" stands only in item kinds, "BS" in bosses, "B" in golden ones.
FishType fishTypeOf(const std::string& kind);
inline bool contains(const std::string& name, const char* part) { return name.find(part) != std::string::npos; }

// One fish to be put into the water.
struct FishRecord {
  std::string id, groupID;
  int groupIndex = 0;
  std::int64_t begin = 0;  // the server's second at which it starts
  int speed = 0;
  std::string fish, type;  // the names of its kind and of its path
  bool reverse = false;
  Vec2 offset;  // of the whole path
};

class SeaChart {
public:
  struct Kind {
    std::string name;
    int index = 0;             // travels in "lockedTarget"
    int oneByOneInterval = 1;  // seconds between the fish of a file; the length of a scripted appearance
  };
  struct Path {
    BezierSpline spline;
    std::vector<int> animationEvent;  // the seconds at which a boss stops to attack
  };
  struct Groups {
    std::vector<FishRecord> fishes;
    std::int64_t bossStart = -1;  // of the first boss that has not expired
  };

  SeaChart() = default;
  explicit SeaChart(const JSON& chart);

  // Null for what the chart lacks.
  const Kind* kind(const std::string& name) const;
  const Path* path(const std::string& name) const;

  static std::string GenerateID(const std::string& groupID, int index);
  // Whole seconds; 0 for an unknown path and for a fish that stands still.
  int Speed2Duration(const std::string& lineName, int speed) const;
  // Both take the server's time, and leave out what starts more than a day from it.
  Groups TranslateFishes(const JSON& groups, std::int64_t timestamp) const;
  // The fish of a "MIGRATION". One that the wave's layout lacks is logged and left out.
  std::vector<FishRecord> layOutWave(const JSON& wave, std::int64_t timestamp) const;

private:
  void layOutGroup(const JSON::Value& group, std::vector<FishRecord>& into) const;

  std::map<std::string, Kind> kinds_;
  std::map<std::string, Path> paths_;
  JSON formations_ = nullptr, waves_ = nullptr;
};
