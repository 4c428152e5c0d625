// The hand of the last reply, and the pay table. The kit hears only of the win: the game shows its prize itself.
#pragma once

#include "slot/kit/reply/spin_parser.h"
#include "slot_games/fff/hand.h"

class FFF_GameData : public SpinParser {
public:
  static void describe(ClassTable<FFF_GameData>& table) { table.field("kindx9Num", &FFF_GameData::kindx9Num_); }

  fff::Hand currentData;
  std::array<double, fff::payRows> magnification{};  // line bets, by type; the theme's, else those of game.json

  void InitMainData(double lineBet, const JSON& data, Next next) override;
  // Whether the hand has won enough to end auto-spin, for a player who has asked for that.
  bool ReturnOverKindx9() const;

protected:
  void readTheme(const JSON& theme) override;

private:
  double kindx9Num_ = 9;  // line bets
};
