// Where a player's money lies. All domains keep this one ledger, and it is stored with the player.
#pragma once

#include <string>

namespace practice {

struct Money {
  double gold = 0, chip = 0, gem = 0;
};

// As the "location" of a login names it.
struct Place {
  int locate = 0;  // 0: the lobby, 1: a game, 2: a machine
  std::string id;
};

struct Ledger {
  Money wallet{.gold = 50000, .chip = 10000, .gem = 5};
  Money credit;  // what lies in the machine or the game
  Place place;
  double safe = 0;  // gold in the safe box
  double held = 0;  // gold and fees of the transfers that he has launched and that are still pending

  // Whether the wallet has as much of each kind.
  bool covers(Money amounts) const;
  // Moves money from the wallet to the credit, each kind as far as the wallet goes.
  void moveIn(Money amounts);
  // Moves money back, each kind as far as the credit goes; or else all of it.
  void moveOut(Money amounts);
  void moveOut() { moveOut(credit); }
};

}  // namespace practice
