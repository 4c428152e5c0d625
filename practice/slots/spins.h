// Playing at a machine, the same for all games: bet, pay, level, history, double-up and replay.
//
//   {"do": "next", "gameID": "1000", "outcome": "line"}
//
// lets that game's next spin play a sample (slot_game.h); several wait in order. Every game also knows "jackpot0" to
// "jackpot2", which come on top of a spin of its own, and "doubleWin" and "doubleLoss" for the next pick. In place of
// a name the order may bring the outcome itself.
#pragma once

#include <deque>
#include <map>

#include "practice/core/domain.h"
#include "practice/slots/machines.h"
#include "practice/slots/slot_game.h"

namespace practice {

class Spins : public Domain {
public:
  explicit Spins(World& world);

private:
  // What lies on the table after a player's spin.
  struct Win {
    double amount = 0;
    double Money::*kind = &Money::gold;
  };

  // A round that waits for the player's choice of free games, and what it has cost and paid so far.
  struct OpenRound {
    double bet = 0, paid = 0;
    bool isOpen = false;
  };

  JSON theme(Call& call);
  JSON spin(Call& call);
  JSON gamble(Call& call);
  JSON replay(Call& call);
  JSON orderNext(const JSON& order);

  JSON outcomeOf(SlotGame& rules, const Spin& asked);
  JSON pay(Player& player, const MachineSeat& seat, const Spin& asked, const JSON& outcome, double Money::*kind,
           const OpenRound& before);
  void remember(Player& player, const MachineSeat& seat, const Spin& asked, double bet, const JSON& reply);
  JSON nextGambles(const Player& player, bool knowsDoubleBet);

  std::map<std::string, std::deque<JSON>> nextSpins_;  // by game
  std::map<std::string, std::deque<bool>> nextPicks_;  // by game: whether they win
  std::map<std::string, Win> wins_;                    // by gid
  std::map<std::string, OpenRound> openRounds_;        // by gid
  std::map<std::int64_t, JSON> replays_;               // the latest, by their number
  int paidSpins_ = 0;
};

}  // namespace practice
