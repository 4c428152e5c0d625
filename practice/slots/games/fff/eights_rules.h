// The rules of the three cards. The deck has 52 cards and three jokers, which stand for any card.
//
// Hands of nothing but eights and jokers have prizes of their own; three jokers pay all rows of the table, tripled. In
// any other hand that wins, each eight triples the win.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "session/json/json.h"

class Random;

namespace practice {

class EightsRules {
public:
  static constexpr int firstJoker = 52, deckSize = 55;
  using Cards = std::array<int, 3>;  // by their place in the deck
  enum Type { ThreeEights, TwoEightsAndJoker, EightAndTwoJokers, ThreeOfAKind, Straight, Flush, HighPair, ThreeJokers };

  explicit EightsRules(const JSON& settings);

  static Cards deal(Random& random);
  static std::optional<Type> typeOf(const Cards& cards);
  int winOf(const Cards& cards) const;  // line bets
  JSON resultOf(const Cards& cards) const;

private:
  std::vector<int> payout_;  // by type
};

}  // namespace practice
