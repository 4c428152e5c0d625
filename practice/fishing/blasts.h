// What a caught item fish still owes: one blast over the screen ("I001"), one around itself that is multiplied by a die
// ("I003"), or a series at drawn points ("I002").
#pragma once

#include "practice/fishing/sea.h"

namespace practice {

class Blasts {
public:
  // With `pips` 0 the die is thrown.
  Blasts(const Sea::Fish& item, double stake, int pips, Random& random, double now);

  static bool spares(const Sea::Fish& fish) { return fish.type.starts_with('I') || fish.type.starts_with("BS"); }

  const std::string& type() const { return item_.type; }
  double stake() const { return stake_; }
  int factor() const { return factor_; }
  JSON itemInfo() const;  // of the item fish's own catch
  JSON killerInfo() const { return {{"itemGroupID", item_.groupID}, {"itemNUM", item_.number}}; }

  std::vector<Sea::Fish> victims(std::vector<Sea::Fish> inView) const;  // of the next blast
  double worth(const std::vector<Sea::Fish>& inView) const;             // of all, in stakes
  bool isDue(double now) const { return now >= due_; }                  // when no client aims it
  bool goOn();                                                          // false after the last

private:
  bool reaches(Vec2 point, const Sea::Fish& fish) const;

  Sea::Fish item_;
  double stake_, due_;
  int factor_ = 1;
  std::vector<Vec2> points_;  // of the blasts to come
};

}  // namespace practice
