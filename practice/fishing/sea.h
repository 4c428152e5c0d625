// The fish of one table: groups that set out along the paths of "sea.json", lose members to the guns, and end by time.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/motion/bezier_spline.h"
#include "engine/time/random.h"
#include "session/json/json.h"

namespace practice {

class Sea {
public:
  struct Fish {
    std::string groupID, type;
    int number = 0;
    std::string id;  // as clients know it
    int kindIndex = 0;
    int payout = 0, payoutMini = 0;  // the most and the least that it pays
    Vec2 position;  // as a bottom seat sees it
  };

  Sea(JSON chart, Random& random);

  // Fills it as if it had been running for a while.
  void stock(double now);
  void clear() { groups_.clear(); }
  void sweep();  // all but item fish
  // Forgets the groups that have ended, and gives the records of those that set out to keep it full; mostly none.
  JSON replenish(double now);
  // Sends a group of "type" and gives its record; no document if there is no such kind. "path", "dir", "speed",
  // "formation", "count" and "ago" (seconds since its start) are drawn unless the wish names them.
  JSON send(const JSON& wish, double now);

  // Sends the parade of that wave, and gives its "fishList".
  JSON sendParade(const std::string& groupID, const std::string& pid, std::int64_t start);
  JSON paradeList() const;  // those of it that live

  JSON groups(double now) const;  // the records of those that a newcomer is told of
  bool holds(const std::string& groupID, double now) const;
  std::optional<Fish> find(const std::string& groupID, const std::string& type, int number, double now) const;
  std::vector<Fish> inView(double now) const;
  void remove(const Fish& fish);

private:
  struct Group {
    std::string id, type, path, formation;
    std::int64_t start = 0;
    int speed = 1, dir = 1;
    std::vector<int> numbers;  // of those that live
    std::optional<Vec2> paradeOffset;  // each fish of a parade is a group of its own
  };

  JSON recordOf(const Group& group) const;
  int durationOf(const Group& group) const;
  double progressOf(const Group& group, int number, double now) const;  // 1 or more once it has left
  Fish fishOf(const Group& group, int number, double now) const;
  std::string drawKind();
  std::string drawPath();

  JSON chart_;
  Random& random_;
  std::map<std::string, BezierSpline> paths_;
  std::vector<Group> groups_;
  int groupsSent_ = 0;
};

}  // namespace practice
