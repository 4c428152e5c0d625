// How baccarat and dragon-tiger are dealt and paid.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <vector>

namespace practice {

// The areas; the first three also name a winner.
struct CardField {
  enum : int { Tie, Banker, Player, BankerPairs, PlayerPairs };
  static constexpr std::array keys{"tie", "banker", "player", "bankerPairs", "playerPairs"};
};

// One round's cards.
struct Coup {
  std::vector<int> player, banker;
  int winner = CardField::Tie;
  int pairs = 0;  // 1 for the banker's, and 2 for the player's

  int cards() const { return static_cast<int>(player.size() + banker.size()); }
};

struct CardRules {
  static constexpr int mostCards = 6;  // of a round

  int areas;
  int roundMaxCount;  // seconds of betting
  // Deals from the front of these cards, which are at least `mostCards`.
  Coup (*deal)(std::span<const int> cards);
  // All that comes back, the stake included.
  double (*payout)(const Coup& coup, int area, std::int64_t stake);
  // What can be wished for, and whether a round is that.
  std::map<std::string, bool (*)(const Coup&)> wishes;

  static const CardRules& baccarat();
  static const CardRules& dragonTiger();
};

}  // namespace practice
