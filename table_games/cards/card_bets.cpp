/*
 * Turns bets into their JSON form and back, states the checks for betting on a card table, and
 * derives changed bets from an earlier one. The area numbers of CardAreas tie these together, as
 * indexes and as keys.
 */
#include "table_games/cards/card_bets.h"

#include <algorithm>

// An area without an entry counts as 0.
Amount stakeOn(const Bet& bet, int area) {
  const auto found = std::ranges::find(bet, area, &Stake::area);
  return found == bet.end() ? 0 : found->amount;
}

JSON writeCardBet(const Bet& bet, int areas) {
  const JSON document;
  for (const int area : {CardAreas::Banker, CardAreas::Player, CardAreas::BankerPairs, CardAreas::PlayerPairs,
                         CardAreas::Tie}) {
    // On a table with three areas the two pairs are left out.
    if (area < areas) document.Add(CardAreas::key(area), stakeOn(bet, area));
  }
  return document;
}

Bet readCardBet(const JSON& document, int areas) {
  // The banker key marks a bet; without it the result is empty, not a list of zeros.
  if (!document.has("banker")) return {};
  Bet bet;
  for (int area = 0; area < areas; ++area) {
    // Each area gets an entry, even with 0, and a negative amount becomes 0.
    bet.push_back({area, std::max<Amount>(document[CardAreas::key(area)].l(), 0)});
  }
  return bet;
}

BetRules cardBetRules(int areas) {
  using enum BetRules::Check;
  // The stored form is written with all five areas but read with the table's own, so a bet stored
  // with pairs loses them on a table without.
  return {.chipChecks = {AreaMaximum, Exclusion, Gold},
          .wholeChecks = {Gold},
          .sendChecks = {AreaRange, TotalMinimum, TotalMaximum, Gold},
          .exclusive = std::pair<int, int>(CardAreas::Banker, CardAreas::Player),
          .clamps = true,
          .storedForm = {.write = [](const Bet& bet) { return writeCardBet(bet, CardAreas::Count); },
                         .read = [areas](const JSON& stored) { return readCardBet(stored, areas); }}};
}

Bet swappedBet(Bet bet) {
  // Indexed by area: 100 on banker with 20 on its pairs becomes 100 on player with 20 on the
  // player's pairs. Tie maps to itself.
  constexpr std::array opposite{CardAreas::Tie, CardAreas::Player, CardAreas::Banker, CardAreas::PlayerPairs,
                                CardAreas::BankerPairs};
  for (Stake& stake : bet) stake.area = opposite.at(static_cast<std::size_t>(stake.area));
  return bet;
}

Bet releasedBet(Bet bet) {
  std::erase_if(bet, [](const Stake& one) { return one.area != CardAreas::Banker && one.area != CardAreas::Player; });
  return bet;
}
