// The runs of the last reply, and the one that is shown. To the kit, each run is the result of the spin in its turn.
#pragma once

#include "slot/kit/reply/spin_parser.h"
#include "slot_games/bsfk/runs.h"

class BSFK_GameData : public SpinParser {
public:
  static void describe(ClassTable<BSFK_GameData>&) {}

  void InitMainData(double lineBet, const JSON& data, Next next) override;

  const bsfk::Run& currentRun() const { return runs_[place_]; }
  const bsfk::Run* nextRun() const { return place_ + 1 < runs_.size() ? &runs_[place_ + 1] : nullptr; }
  bool hasBonusRound() const { return runs_.back().isBonus; }
  // A jackpot ends the round after its first run.
  bool chainGoesOn() const { return nextRun() && nextRun()->isRefill && !haveJpPrize; }
  // Makes the next run the current one.
  void SetCombo() { PlateInfo(place_ + 1); }

protected:
  bool hasTheme() const override { return false; }

private:
  void PlateInfo(std::size_t place);
  void roundTotal(const JSON& result);

  std::vector<bsfk::Run> runs_{1};
  std::size_t place_ = 0;
};
