// Small things that the rules of all slot games need.
#pragma once

#include <vector>

#include "session/json/json.h"

namespace practice {

inline std::vector<int> numbersOf(const JSON& list) {
  std::vector<int> numbers;
  for (const auto& entry : list) numbers.push_back(entry.value.i());
  return numbers;
}

// What a table has for 1, 2, 3 … of a kind.
inline int forCount(const std::vector<int>& table, int count) {
  return count >= 1 && count <= std::ssize(table) ? table[count - 1] : 0;
}

// A win as replies write it.
inline JSON amountOf(int lineBets, int totalBets) { return JSON::Parse({lineBets, totalBets}); }

}  // namespace practice
