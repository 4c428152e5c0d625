// BL's replies. Beside what the kit reads, a paid spin may have "bonus", the lucky round, and a free one the prize
// "mask", a change of faces, which becomes its `changed` plate. Prizes are shown in the order bonus, scatter, ways.
//
// Under "own" in game.json, "bonusIDX" is the bonus symbol and "minBigPrizeIcon" the highest symbol that is a mask.
#pragma once

#include "slot/kit/reply/spin_parser.h"

class BL_GameData : public SpinParser {
public:
  struct blBonusData {
    int bet = 0;  // the value on the wheel
    double totalwin = 0;
  };
  static void describe(ClassTable<BL_GameData>&) {}

  const blBonusData& bonusData() const { return bonusData_; }  // of the last paid spin
  int bonusIDX() const;

private:
  bool readOwn(const JSON& result, SpinData& into) override;
  void readLuckyRound(const JSON::Value& bonus, SlotData& plate);
  bool readChangeFace(const JSON::Value& mask, SpinData& into) const;

  blBonusData bonusData_;
};
