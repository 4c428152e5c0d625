// The cards of a video-poker machine, and which of five make the hand that the server has named.
//
// A card's code is 13 × suit + rank − 1, with the suits ♠ ♥ ♣ ♦ and the ace as rank 1; the joker follows them.
#pragma once

#include <array>

namespace poker {

inline constexpr int handSize = 5, ranks = 13, ace = 1, jack = 11;
inline constexpr int joker = 52;  // stands for any card

using Cards = std::array<int, handSize>;   // from the left
using Marks = std::array<bool, handSize>;  // one for each of them

constexpr int rankOf(int card) { return card == joker ? -1 : card % ranks + 1; }
constexpr int suitOf(int card) { return card / ranks; }

// Royal flush and five of a kind are the two top hands; each machine has them in its own order.
enum HandType {
  NoHand = -1,
  OnePair = 1,
  TwoPairs,
  ThreeOfAKind,
  Straight,
  Flush,
  FullHouse,
  FourOfAKind,
  StraightFlush,
  SecondHand,
  TopHand,
};

constexpr bool isHand(int type) { return type >= OnePair && type <= TopHand; }
constexpr bool isBigPrize(int type) { return type >= FourOfAKind && type <= TopHand; }

// It does not decide what wins: where the cards do not bear out the type, it marks none.
struct CheckHold {
  int lowestPair = jack;  // the rank from which one pair counts; the ace always does

  Marks Check(const Cards& reels, int priceType) const;
};

}  // namespace poker
