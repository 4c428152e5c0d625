// What the server tells of a card table, checked and in the same shape for both games. A `CardReader` makes these.
#pragma once

#include <algorithm>
#include <optional>
#include <span>

#include "table_games/cards/card_bets.h"

// A card is a number from 0 to 51: 13 × suit (♠ ♥ ♣ ♦) + rank − 1.
using Cards = std::vector<int>;
inline constexpr int cardsInDeck = 52;
constexpr int rankOf(int card) { return card % 13 + 1; }

// How a round has ended.
struct CardResult {
  static constexpr int unknown = -1;  // such a round is counted, but has no mark
  int winner = unknown;               // CardAreas::Tie, Banker or Player
  bool bankerPair = false, playerPair = false;

  // Whether a stake on that area has won.
  bool wins(int area) const {
    if (area == CardAreas::BankerPairs) return bankerPair;
    return area == CardAreas::PlayerPairs ? playerPair : area == winner;
  }
  bool operator==(const CardResult&) const = default;
};
using CardHistory = std::vector<CardResult>;  // of a shoe, the oldest first

inline int countWins(const CardHistory& history, int area) {
  return static_cast<int>(std::ranges::count_if(history, [area](const CardResult& one) { return one.wins(area); }));
}

// The cards of a round, each side's in the order of dealing. There is a winner, and each side has its cards.
struct CardDeal {
  Cards player, banker;
  CardResult result;

  const Cards& of(int side) const { return side == CardAreas::Banker ? banker : player; }
};

// The player's running bet or, with `totalWin`, a round of his that he has not seen to its end.
struct CardLastInfo {
  int roundNO = 0;
  Bet bet;
  std::optional<double> totalWin;
  std::optional<CardDeal> deal;
};

// What everybody has bet on one area.
struct CardAreaBets {
  Amount total = 0;
  std::vector<Amount> bettors;  // in the server's order; the player himself stands there with 0
};
using CardTableBets = std::vector<CardAreaBets>;  // by area

struct CardRecord {
  enum class Phase { Betting, Result, Shuffle };
  Phase phase = Phase::Betting;
  int roundNO = 0;
  std::int64_t timestamp = 0, expire = 0;  // the server's seconds: now, and the end of the phase
  int stateTotalTime = 0;                  // of a result, the seconds that its show needs; else those of the phase
  int roundMaxCount = 25;                  // the last seconds before `expire`, in which bets are taken
  int remaining = 0;                       // cards in the shoe
  CardHistory history;                     // in a result, with that result
  JSON money = nullptr;                    // the player's, for `TablePlayer`; in a result, after the payout

  // ---- of a result
  std::optional<CardDeal> deal;  // none if cards or winner are of no use
  double totalWin = 0;           // all that comes back to the player, stakes included
  std::array<double, CardAreas::Count> wins{};

  std::optional<CardLastInfo> lastInfo;  // of an entry or a sync

  int results() const { return static_cast<int>(history.size()); }
  // What the player has down in a round that still takes bets.
  Bet runningBet() const { return phase == Phase::Betting && lastInfo && !lastInfo->totalWin ? lastInfo->bet : Bet{}; }
};
