// What three dice show, and what that means for a round.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "session/json/json.h"

inline constexpr int diceFaces = 6;

struct DiceThrow {
  enum Type { Triple, Small, Big };

  std::array<int, 3> faces{};  // from 1
  std::array<bool, 3> golden{};
  // Only dice with pips have these two.
  std::optional<Type> type;
  int total = 0;

  // Both give none unless there are three faces from 1 to 6.
  static std::optional<DiceThrow> ofPips(const JSON& info);     // {"dices": [[face, golden], …], "type", "total"}
  static std::optional<DiceThrow> ofSymbols(const JSON& list);  // [face, face, face]

  std::array<int, 3> ascending() const;
  bool isTriple() const { return faces[0] == faces[1] && faces[1] == faces[2]; }
};

struct DiceResult {
  std::optional<DiceThrow> dice;
  int showType = 0;  // how they lie
  std::vector<int> winAreas;
  double totalWin = 0;   // the player's, stakes included
  JSON money = nullptr;  // his, afterwards
};
