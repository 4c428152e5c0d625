// What the id of a game tells about it.
#pragma once

#include <charconv>
#include <string_view>

// -1 for an id that is no number.
inline int gameNumber(std::string_view id) {
  int number = -1;
  const auto [end, error] = std::from_chars(id.data(), id.data() + id.size(), number);
  return error == std::errc() && end == id.data() + id.size() ? number : -1;
}

inline bool isSlotGame(std::string_view id) { return gameNumber(id) >= 1 && gameNumber(id) < 2000; }
inline bool isBarGame(std::string_view id) { return gameNumber(id) >= 2000 && gameNumber(id) < 3000; }
