// The dice game as sic bo writes it: fifty areas, bets as pairs, and each player's bet named to all.
#pragma once

#include "practice/dice/dice_game.h"

namespace practice {

class Sicbo : public DiceGame {
public:
  explicit Sicbo(World& world);

private:
  void addTables() override;
  std::int64_t mostOn(const DiceTable& table, const Seat& seat, int area) const override;
  JSON listed(const DiceTable& table) const override;
  JSON history(const DiceTable& table) const override;
  JSON historyReply(const DiceTable& table) const override;
  JSON tableBets(const DiceTable& table) const override;
  JSON result(const DiceTable& table, const Seat& seat) const override;
  JSON ownBet(const Stakes& stakes) const override;
  Stakes readBet(const JSON& betInfo) const override;
  JSON lastInfo(const LastRound& round, const Throw& dice, double totalWin) const override;

  JSON fixedBets(std::size_t type) const;
};

}  // namespace practice
