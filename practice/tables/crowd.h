// The other players whom one meets at a table. Each has a picture, which is fetched by his id.
#pragma once

#include <string>
#include <vector>

#include "engine/time/random.h"

namespace practice {

struct Stranger {
  std::string gid, nickname;
  int level = 1, vip = 0;
  double gold = 0;
};

// Somebody who is none of those present, with money for a long evening at a table of that smallest stake.
Stranger meetStranger(Random& random, const std::vector<std::string>& presentGids, double smallestStake);

}  // namespace practice
