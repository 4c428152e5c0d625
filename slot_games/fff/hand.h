// The three cards of a spin, and the prize that the server has named for them. Their codes are those of video poker.
#pragma once

#include "session/json/json.h"
#include "slot/kit/poker/hand.h"

#include <optional>

namespace fff {

inline constexpr int handSize = 3, payRows = 8;
// A prize's type is its row of the pay table. Eights multiply those from `is8` up to the last but one.
inline constexpr int noPrize = -1, is888 = 0, is8 = 3, is3wild = 7;

constexpr bool isEight(int card) { return poker::rankOf(card) == 8; }

enum class Frame { None, Common, Gold, Joker };

struct Hand {
  std::array<int, handSize> reels{};
  int type = noPrize;

  bool hasPrize() const { return type != noPrize; }
  int gold8Num() const;
  int multiplier() const;  // 1, or 3 for each eight where they count
  Frame frameAt(int place) const;
};

// Nothing unless it has three known cards. A prize of an unknown type counts as none.
std::optional<Hand> readHand(const JSON& result);

}  // namespace fff
