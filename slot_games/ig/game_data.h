// The replies of IG: beside the kit's record, each spin has its coins, whose values come as "gStrip".
#pragma once

#include "slot/kit/reply/spin_parser.h"
#include "slot_games/ig/coin_plate.h"

class IG_GameData : public SpinParser {
public:
  static void describe(ClassTable<IG_GameData>&) {}

  const ig::CoinPlate& coins() const { return plates_.at(current_data().now_times); }  // of the spin that is shown
  const ig::CoinPlate& paidCoins() const { return plates_.front(); }
  // Whether free games of the second kind were chosen, in which the coins stay.
  bool locksCoins() const { return freeGameNum() == 1; }
  // What a coin on a plate that no spin has brought may be worth, in line bets.
  int anyCoinMultiple(int betLevel) const;

  // The values of "gStrip" as money.
  static std::vector<double> valuesOf(const JSON::Value& gStrip, double lineBet);

protected:
  void readTheme(const JSON& theme) override;
  bool readOwn(const JSON& result, SpinData& into) override;

private:
  void readLines(const JSON::Value& lines, SlotData& into) const;
  void countJadeCoins(SlotData& into) const;
  void readChosenTotal();
  void readLockedSpin(SpinData& into);
  void countLockedSpins(const JSON& result, SpinData& into);

  std::vector<ig::CoinPlate> plates_{1};  // of the round, the paid one first
  int lockedTimes_ = 0;                   // the spins won up to the one that is read
  JSON scatterBet_ = nullptr;
  JSON paidWin_ = nullptr;  // the "totalWin" of the paid spin
};
