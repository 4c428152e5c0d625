// High or Low Poker (1025): tens or better, with the joker in every fourth deck.
//
// Each deal plays one of three pay rows; a sample names it as "row". Each of the four big hands also wins its jackpot
// as "extraWin". These are counted in bets, grow with every deal, and begin again when they are won.
#pragma once

#include "practice/slots/kit/poker_game.h"

namespace practice {

class ATT : public PokerGame {
public:
  explicit ATT(World& world);

  JSON theme(int room) const override;
  void leaveOnMachine(const JSON& machine, const JSON& record) const override;
  bool gamblesOnBigOrSmall() const override { return true; }

protected:
  void completeDeal(const JSON& deal, const Spin& spin) const override;
  int payRow(const JSON& deal, const Spin&) const override { return deal["row"].i(); }
  void completeResult(const JSON& result, const JSON& deal, const Spin& spin) const override;

private:
  double lowestBet(int room) const;

  World& world_;
};

}  // namespace practice
