// The areas of a card table, and what may be bet on them.
#pragma once

#include <array>

#include "table_games/kit/bet_slip.h"

// The first three also name the winner of a round, and the two sides.
struct CardAreas {
  enum : int { Tie, Banker, Player, BankerPairs, PlayerPairs, Count };

  // On the wire, in the settings store and in the tables of texts.
  static constexpr std::array<const char*, Count> keys{"tie", "banker", "player", "bankerPairs", "playerPairs"};
  static const char* key(int area) { return keys.at(static_cast<std::size_t>(area)); }
};

// A bet as {"banker": 100, "player": 0, …}, on a table that has the first so many areas.
JSON writeCardBet(const Bet& bet, int areas);
Bet readCardBet(const JSON& document, int areas);

// One bet a round, never on both sides; a whole bet is cut down to the table's limits.
BetRules cardBetRules(int areas);

// With the stakes of the two sides exchanged, and those of their pairs.
Bet swappedBet(Bet bet);
// Without tie and pairs.
Bet releasedBet(Bet bet);

Amount stakeOn(const Bet& bet, int area);
