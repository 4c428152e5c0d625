// The card beside a gun that counts what an item fish's blasts have won. Their coins fly into it, and only when it
// closes does the seat show the gold. A card that hears nothing for 25 s closes by itself.
//
// Each is a copy of its template that ends with its show, so a late call never meets another catch's card.
#pragma once

#include "fishing/common/win_effect.h"

class FishingItemEffect : public FishingWinCollector {
public:
  static void describe(ClassTable<FishingItemEffect>& table);

  // `blasts` is how many answers it waits for; their wins are multiplied by `factor` already. It counts from now on.
  void Setup(int playerIndex, double bet, int blasts, int factor);
  void Open();  // and is seen from now on
  void OnBoom(double totalWin);  // a blast was answered; the total is that of all so far
  void AddWin(double win) override;
  void Close();
  void goHome();  // its sum flies to the seat

  const Node& coinTarget() const override { return node(); }
  int factor() const override { return factor_; }
  int playerIndex() const { return playerIndex_; }

  void created() override;

private:
  void checkCompletion();
  void showSum(double sum);
  void pasteFactor();
  void OnWinLabelTweenerOver(const std::string& clip);
  void OnCloseOver();
  void watch();

  Ref<Timeline> timeline_;
  Ref<Label> winLabel_, winRateLabel_;
  Ref<Label> countLabel_, doubelLabel_;  // only on the cards of dice: the blasts, and the factor
  std::vector<Vec2> pos_;                // by screen seat
  std::vector<Colour> fonts_;            // of the sum: for the own seat, and for others
  int playerIndex_ = 0, totalDoCount_ = 1, factor_ = 1;
  int blasts_ = 0, doneCount_ = 0;  // answered, and counted to the last coin
  double bet_ = 0, totalWin_ = 0, collectedWin_ = 0;
  bool isClosing_ = false;
  Call watchdog_;
};
