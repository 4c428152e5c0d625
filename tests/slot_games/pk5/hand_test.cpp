/*
 * Checks that client and practice service agree on poker hands. Cards written as text become the
 * service's numbers, which go to its ranking and its suggested holds, or through marksOf to the
 * client's CheckHold, which marks the cards that make up a named hand. Two tables fix single
 * cases, and the last test joins both sides: it deals, holds and draws with the service and counts
 * the client's marks.
 */
#include "slot/kit/poker/hand.h"

#include <gtest/gtest.h>

#include "engine/layouts/data.h"
#include "engine/time/random.h"
#include "practice/slots/kit/poker_rules.h"

namespace {

using practice::PokerRules;

// "Js Th *": the jack of spades, the ten of hearts, the joker.
PokerRules::Cards cardsOf(const char* text) {
  PokerRules::Cards cards;
  for (const std::string& word : splitWords(text)) {
    // A card is 13 times its suit plus its rank, both counted from 0: "Js" is 0 + 10 = 10 and "Th"
    // is 13 + 9 = 22.
    if (word == "*") cards.push_back(PokerRules::joker);
    else cards.push_back(13 * std::string_view("shcd").find(word[1]) + std::string_view("A23456789TJQK").find(word[0]));
  }
  return cards;
}

std::string marksOf(const PokerRules::Cards& sent, int type, int lowestPair) {
  poker::Cards cards{};
  // A number above the client's joker is brought down to it, so a joker from the service is one
  // here too.
  std::ranges::transform(sent, cards.begin(), [](int card) { return std::min(card, poker::joker); });
  std::string marks;
  for (const bool isMarked : poker::CheckHold{lowestPair}.Check(cards, type)) marks += isMarked ? '1' : '0';
  return marks;
}

TEST(PokerHandTest, OnlyCardsThatBearOutTheNamedHandAreMarked) {
  const struct {
    const char* cards;
    int type;
    const char *fromJacks, *fromTens;
  } cases[] = {
      {"4s 7h Jc 2d Js", 1, "00101", "00101"}, {"Ts Th 4c 7d 2s", 1, "00000", "11000"},
      {"As 9h Ac 7d 2s", 1, "10100", "10100"}, {"Ks * 5c 8d 2s", 1, "11000", "11000"},
      {"Ks * 5c Ad 2s", 1, "01010", "01010"},  {"9s * 5c 8d 2s", 1, "00000", "00000"},
      {"Ts * 5c 8d 2s", 1, "00000", "11000"},  {"Ks Qh 5c 8d 2s", 1, "00000", "00000"},
      {"4s 9h 4c 9d Ks", 2, "11110", "11110"}, {"4s 9h 4c 9d 9s", 2, "00000", "00000"},
      {"4s 4h 4c 4d *", 2, "00000", "00000"},  {"7s * 7c 2d Ks", 3, "11100", "11100"},
      {"Ks Kh * Ac Ad", 3, "00111", "00111"},  {"Ks Kh Kc 6d *", 7, "11101", "11101"},
      {"Ks Kh Kc 6d 2s", 7, "00000", "00000"}, {"2s 5h 7c 9d Ks", 5, "11111", "11111"},
      {"Ks Kh Kc Kd *", 11, "00000", "00000"}, {"Ks Kh Kc Kd *", -1, "00000", "00000"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.cards);
    // The lowest pair that pays is 11 for jacks and 10 for tens, so "Ts Th" is marked in the
    // second run alone. Cards that contradict the named type get no marks in either.
    EXPECT_EQ(marksOf(cardsOf(one.cards), one.type, 11), one.fromJacks);
    EXPECT_EQ(marksOf(cardsOf(one.cards), one.type, 10), one.fromTens);
  }
}

TEST(PokerHandTest, ThePracticeServiceRanksHandsAndSuggestsHolds) {
  const struct {
    const char* cards;
    int type;
    const char* holds;
  } cases[] = {
      {"Ts Js * Ks As", 10, "11111"}, {"7s 7h * 7d 7c", 9, "11111"},   {"As 2s * 4s 5s", 8, "11111"},
      {"7s 7h * 7d 2c", 7, "11110"},  {"7s 7h * 2d 2c", 6, "11111"},   {"Ks As 2s 3s 4s", 5, "11111"},
      {"As 2h 3s 4s 5s", 4, "11111"}, {"Qs Kh As 2s 3d", -1, "10100"}, {"7s 7h * 9d 2c", 3, "11100"},
      {"7s 7h Kc 2d 2c", 2, "11011"}, {"Js * 3h 8d 5c", 1, "11000"},   {"Ts Th 3h 8d 5c", -1, "11000"},
      {"Js Jh Qh Kh Ah", 1, "01111"}, {"2s 7h 9c 4d Ts", -1, "00000"},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.cards);
    EXPECT_EQ(PokerRules().typeOf(cardsOf(one.cards)), one.type);
    EXPECT_EQ(PokerRules().suggestHolds(cardsOf(one.cards)), one.holds);
  }
}

TEST(PokerHandTest, TheClientFindsTheCardsOfEveryHandThatTheServicePays) {
  // Indexed by type, with how many cards make up the hand: two for a pair, four for two pairs. A
  // hand that pays nothing has type -1 and is moved to entry 0.
  constexpr int cardsOfType[] = {0, 2, 4, 3, 5, 5, 5, 4, 5, 5, 5};
  Random random;
  random.seed(5);
  for (int turn = 0; turn < 600; ++turn) {
    const PokerRules rules{.lowestPair = 10 + turn % 2};
    const PokerRules::Cards top = rules.shuffle(random);
    // Both draws use the same shuffled cards: the inner one takes the opening hand, the outer one
    // replaces what the suggestion doesn't hold.
    const PokerRules::Cards hand = PokerRules::draw(top, rules.suggestHolds(PokerRules::draw(top, "11111")));
    const int type = rules.typeOf(hand);
    ASSERT_EQ(std::ranges::count(marksOf(hand, type, rules.lowestPair), '1'), cardsOfType[std::max(type, 0)])
        << testing::PrintToString(hand);
  }
}

}  // namespace
