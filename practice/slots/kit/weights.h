// Draws from the lists of a "game.json".
#pragma once

#include <numeric>
#include <vector>

#include "engine/time/random.h"
#include "session/json/json.h"

namespace practice {

// The place of an entry, as likely as that entry is large.
inline int drawFrom(const std::vector<int>& weights, Random& random) {
  int left = random.whole(0, std::accumulate(weights.begin(), weights.end(), 0)), place = 0;
  for (const int weight : weights) {
    if ((left -= weight) < 0) return place;
    ++place;
  }
  return 0;
}

// One of its numbers, all alike.
inline int anyOf(const JSON::Value& list, Random& random) { return list[random.whole(0, list.count())].i(); }

}  // namespace practice
