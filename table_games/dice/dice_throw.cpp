/*
 * Reads three dice from either JSON form and sends both through `checked`, so one face outside 1
 * to 6 rejects the whole throw.
 */
#include "table_games/dice/dice_throw.h"

#include <algorithm>

namespace {

std::optional<DiceThrow> checked(const DiceThrow& dice) {
  const bool isSound = std::ranges::all_of(dice.faces, [](int face) { return face >= 1 && face <= diceFaces; });
  return isSound ? std::optional(dice) : std::nullopt;
}

}  // namespace

std::optional<DiceThrow> DiceThrow::ofPips(const JSON& info) {
  DiceThrow dice{.total = info["total"].i()};
  for (std::size_t i = 0; i < dice.faces.size(); ++i) {
    const JSON::Value& die = info["dices"][static_cast<int>(i)];
    dice.faces[i] = die[0].i();
    dice.golden[i] = die[1].i() == 1;
  }
  // `Triple` is 0 and `Big` is 2, so a type of 3 leaves `type` empty, yet the throw still counts.
  if (const int type = info["type"].i(); type >= Triple && type <= Big) dice.type = static_cast<Type>(type);
  return checked(dice);
}

std::optional<DiceThrow> DiceThrow::ofSymbols(const JSON& list) {
  return checked({.faces = {list[0].i(), list[1].i(), list[2].i()}});
}

std::array<int, 3> DiceThrow::ascending() const {
  // Sorting a copy keeps `faces` in step with `golden`.
  auto sorted = faces;
  std::ranges::sort(sorted);
  return sorted;
}
