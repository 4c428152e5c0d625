// Amounts on the areas of a table, and the limits that they have to keep.
#pragma once

#include <cstdint>
#include <vector>

using Amount = std::int64_t;  // whole gold

struct Stake {
  int area = 0;
  Amount amount = 0;
  bool operator==(const Stake&) const = default;
};
using Bet = std::vector<Stake>;  // at most one stake for an area; an amount may be 0

// What a table allows a player of one VIP level.
struct BetLimits {
  struct Range {
    Amount min = 0, max = 0;
    bool operator==(const Range&) const = default;
  };
  std::vector<Amount> chips;  // the values on offer
  std::vector<Range> areas;   // by number, from 0 on
  Amount minTotal = 1, maxTotal = 0;
};
