// The dice game as klaklouk writes it: six areas, bets as six amounts, and only their totals told to all.
#pragma once

#include "practice/dice/dice_game.h"

namespace practice {

class KlaKlouk : public DiceGame {
public:
  explicit KlaKlouk(World& world);

private:
  void addTables() override;
  std::int64_t mostOn(const DiceTable& table, const Seat& seat, int area) const override;
  JSON listed(const DiceTable& table) const override;
  JSON history(const DiceTable& table) const override;
  JSON tableBets(const DiceTable& table) const override { return JSON::Parse(table.totals()); }
  JSON result(const DiceTable& table, const Seat& seat) const override;
  JSON ownBet(const Stakes& stakes) const override { return {{"gold", stakes}}; }
  Stakes readBet(const JSON& betInfo) const override;
  JSON betReply(const Seat& seat) const override;
  JSON lastInfo(const LastRound& round, const Throw& dice, double totalWin) const override;
};

}  // namespace practice
