// Settles the chips of a round: lost stakes go to the dealer, wins come from him, and what is paid goes home.
#pragma once

#include "table_games/cards/card_record.h"
#include "table_games/cards/show_step.h"

// The areas whose chips take part in each of the three flights.
struct ChipPlan {
  std::vector<int> lost, won, paid;

  // With `tieTakesSides` a tie sends the stakes of both sides to the dealer, and they come back with what he pays.
  static ChipPlan of(const CardResult& result, int areas, bool tieTakesSides);
};

class CardArea;

class CardChips : public ShowStep {
public:
  static void describe(ClassTable<CardChips>& table);

  void startGoldPerformance(const CardRecord& result, Next onGoldPerformanceDone);
  void stop() override;

private:
  std::vector<CardArea*> staked(const std::vector<int>& numbers) const;
  void startMoveOutGold();
  void startMoveInGold();
  void onMyWinGoldTweenPosFinish();
  void startMoveOutGoldFinal();

  Ref<Node> dealer_, purse_, leftCrowd_, rightCrowd_;
  ChipPlan plan_;
  std::array<double, CardAreas::Count> wins_{};
  Call landing_;
};
