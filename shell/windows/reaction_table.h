// What the player is told, and where they go on, when a server refuses something: a row for each code.
#pragma once

#include <algorithm>
#include <span>

template <class FollowUp>
struct Reaction {
  int code;
  const char* message;  // its key in the screen's table of texts; null: nothing is said
  FollowUp then;
};

// The row of that code; the last one stands for all other codes.
template <class FollowUp>
const Reaction<FollowUp>& reactionTo(int code, std::span<const Reaction<FollowUp>> table) {
  const auto found = std::ranges::find(table, code, &Reaction<FollowUp>::code);
  return found == table.end() ? table.back() : *found;
}
