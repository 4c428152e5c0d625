// Five-card draw with at most one joker: what a hand is, and which cards a sensible player holds.
//
// A card is 13 × suit + rank − 1, with the ace as rank 1.
#pragma once

#include <string>
#include <vector>

class Random;

namespace practice {

struct PokerRules {
  using Cards = std::vector<int>;
  static constexpr int joker = 99, handSize = 5;
  enum Type { None = -1, OnePair = 1, TwoPairs, Three, Straight, Flush, FullHouse, Four, StraightFlush, Second, Top };

  int lowestPair = 11;
  Type royalFlush = Top, fiveOfAKind = Second;
  int jokerOneIn = 1;  // of so many decks has it

  // The top of a shuffled deck: the deal, and the five cards that may replace its own.
  Cards shuffle(Random& random) const;
  // The hand that these holds, such as "10010", leave of such a top.
  static Cards draw(const Cards& top, const std::string& holds);

  Type typeOf(const Cards& hand) const;
  std::string suggestHolds(const Cards& hand) const;
};

}  // namespace practice
