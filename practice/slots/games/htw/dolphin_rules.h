// How HTW draws its rounds: a stop on each reel's strip. The strips of free games have gold dolphins, its one special
// symbol. They are wild, and each adds one to the multiplier of the lines, from its own spin to the last.
#pragma once

#include "practice/slots/kit/column_rules.h"

namespace practice {

class DolphinRules {
public:
  explicit DolphinRules(const JSON& game) : columns_(game), wild_(game["wild"].i()), gold_(game["specials"][0].i()) {}

  JSON draw(Random& random) const;  // its "spinResult"

private:
  JSON drawSpin(bool free, int& multiplier, Random& random) const;

  ColumnRules columns_;
  int wild_, gold_;
};

}  // namespace practice
