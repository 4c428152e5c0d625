/*
 * Checks the rules of baccarat and dragon tiger on chosen cards, then baccarat on a long run of
 * shoes. Cards are numbers with 13 to a suit, so 3 and 16 are both a four. The rules turn cards
 * into a Coup, from which the tests read the hands, the payouts and the winner.
 */
#include "practice/cards/card_rules.h"

#include <gtest/gtest.h>

#include "engine/time/random.h"
#include "practice/cards/shoe.h"

using namespace practice;

namespace {

// A card that counts so much in baccarat.
int counting(int points) { return points == 0 ? 12 : points - 1; }

Coup dealt(int player, int banker, int third) {
  // Cards go to player and banker in turn, then come the third ones. The second cards count 0, so
  // the first alone sets each side's points. If the player stands, the fifth card is the banker's.
  const std::array cards{counting(player), counting(banker), counting(0), counting(0), counting(third), counting(0)};
  return CardRules::baccarat().deal(cards);
}

TEST(CardRulesTest, ThirdCardsFollowTheTable) {
  // By the banker's points: D where he draws against a third card of 0 to 9, and last when the player stands.
  const std::array<std::string, 8> table{"DDDDDDDDDD D", "DDDDDDDDDD D", "DDDDDDDDDD D", "DDDDDDDD.D D",
                                         "..DDDDDD.. D", "....DDDD.. D", "......DD.. .", ".......... ."};
  for (int player = 0; player <= 9; ++player) {
    for (int banker = 0; banker <= 9; ++banker) {
      for (int third = 0; third <= 9; ++third) {
        SCOPED_TRACE(testing::Message() << player << " against " << banker << ", then " << third);
        const bool isNatural = player >= 8 || banker >= 8, playerDraws = !isNatural && player <= 5;
        // Index 10 of a row is the blank, and 11 the letter for a player who stands.
        const bool bankerDraws = !isNatural && table[std::size_t(banker)][playerDraws ? std::size_t(third) : 11] == 'D';
        const Coup coup = dealt(player, banker, third);
        EXPECT_EQ(coup.player.size(), playerDraws ? 3u : 2u);
        EXPECT_EQ(coup.banker.size(), bankerDraws ? 3u : 2u);
      }
    }
  }
}

TEST(CardRulesTest, EachAreaPaysItsOdds) {
  struct Case {
    const CardRules& rules;
    std::array<int, 6> cards;
    std::vector<double> back;  // for 100 on tie, banker, player and the pairs
  };
  const CardRules &baccarat = CardRules::baccarat(), &dragonTiger = CardRules::dragonTiger();
  // The amounts include the stake: 200 is even money, and the banker's 195 is that less 5 on a win
  // of 100. On a tie baccarat gives the other stakes back, dragon tiger half of them.
  for (const auto& [rules, cards, back] : {
           Case{baccarat, {3, 0, 16, 1}, {0, 0, 200, 0, 1200}},      // 4 4 against A 2
           Case{baccarat, {9, 8, 10, 21}, {0, 195, 0, 1200, 0}},     // 10 J is no pair; 9 9 is
           Case{baccarat, {7, 2, 12, 4}, {900, 100, 100, 0, 0}},     // 8 against 8
           Case{dragonTiger, {0, 1}, {0, 200, 0}},                   // the ace is low
           Case{dragonTiger, {12, 24}, {0, 0, 200}},
           Case{dragonTiger, {5, 44}, {900, 50, 50}},                // suits don't count
       }) {
    std::vector<double> paid;
    for (int area = 0; area < rules.areas; ++area) paid.push_back(rules.payout(rules.deal(cards), area, 100));
    EXPECT_EQ(paid, back) << testing::PrintToString(cards);
  }
}

TEST(CardRulesTest, ALongRunOfShoesGivesBaccaratsKnownShares) {
  constexpr int rounds = 100'000;
  Random random;
  // A fixed seed makes each run of the test draw the same cards.
  random.seed(7);
  Shoe shoe;
  std::array<double, 3> percent{};
  for (int round = 0; round < rounds; ++round) {
    if (shoe.isSpent()) shoe.refill(random);
    const Coup coup = CardRules::baccarat().deal(shoe.cards());
    // One card more than was dealt leaves the shoe after each round.
    shoe.discard(coup.cards() + 1);
    percent[std::size_t(coup.winner)] += 100.0 / rounds;
  }
  // Over 100,000 rounds chance moves a share by about 0.16 points, so a margin of 1 leaves ample
  // room.
  EXPECT_NEAR(percent[CardField::Banker], 45.9, 1);
  EXPECT_NEAR(percent[CardField::Player], 44.6, 1);
  EXPECT_NEAR(percent[CardField::Tie], 9.5, 1);
}

}  // namespace
