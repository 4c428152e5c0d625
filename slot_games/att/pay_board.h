// The pay board: three rows of ten prizes, and a jackpot above each of the four big hands.
//
// A win leaves only its parts standing, in the row of its deal. When it is taken they run down to 0, and so does its
// jackpot, which then begins again.
#pragma once

#include "engine/base/geometry.h"
#include "slot_games/att/game_data.h"

class Label;

class ATT_HoldCard : public Component {
public:
  static void describe(ClassTable<ATT_HoldCard>& table);

  void Install(const ATT_GameData& data);
  void ChangeBetLevel(double totalBet);
  void SetMJP(const ATT_GameData::Jackpots& amounts);
  const ATT_GameData::Jackpots& mJPValue() const { return mJPValue_; }
  void markRow();  // of this deal

  void showWin(int type);  // without a hand, all prizes become 0
  void OnTake(double takeSpeed);
  void clear();

private:
  Label& prize(int row, int type) const;
  double amountOf(int row, int type) const;
  void writePrizes();

  std::vector<Ref<Label>> names_, prizes_, mJP_;  // the second row by row
  std::vector<Ref<Node>> type_, mJPType_, rowMarks_;
  std::vector<Colour> rowColours_;
  Colour litColour_, zeroColour_;

  const ATT_GameData* data_ = nullptr;
  ATT_GameData::Jackpots mJPValue_{};
  double totalBet_ = 0;
  int won_ = poker::NoHand;
};
