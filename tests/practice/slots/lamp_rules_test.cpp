/*
 * Plays 300,000 spins by the lamp rules from a fixed seed, adding up each symbol's pay and
 * counting the trains.
 */
#include "engine/time/random.h"
#include "practice/slots/games/sml/sml.h"

#include <gtest/gtest.h>

namespace {

TEST(LampRules, EachSymbolStakedAloneReturnsMostOfItsStake) {
  constexpr int spins = 300'000;
  const practice::LampRules rules = practice::SML::readRules();
  Random random;
  random.seed(1020);
  std::array<double, 8> won{};
  int trains = 0;
  for (int spin = 0; spin < spins; ++spin) {
    const auto board = rules.draw(random);
    const auto pays = rules.pays(board);
    for (std::size_t symbol = 0; symbol < won.size(); ++symbol) won[symbol] += pays[symbol];
    trains += board.hasTrain();
  }
  // With 1 staked per spin, each symbol must return between 0.90 and 0.98 of it.
  for (const double total : won) EXPECT_NEAR(total / spins, 0.94, 0.04);
  EXPECT_NEAR(static_cast<double>(spins) / trains, 60, 15);
}

}  // namespace
