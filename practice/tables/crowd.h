// The other players whom one meets at a table. Each has a picture, which is fetched by his id.
#pragma once

#include <string>
#include <vector>

#include "engine/time/random.h"
#include "session/json/json.h"

namespace practice {

struct Stranger {
  std::string gid, nickname;
  int level = 1, vip = 0;
  double gold = 0;
};

// Somebody who is none of those present, with money for a long evening at a table of that smallest stake.
Stranger meetStranger(Random& random, const std::vector<std::string>& presentGids, double smallestStake);

// The profile of the one with that gid or, if it is empty, that nickname; no document if there is none. One of them,
// "NightOwl", keeps his name out of replays.
JSON profileOfStranger(const std::string& gid, const std::string& nickname);

}  // namespace practice
