// Chooses the effect of a win and keeps all of them, and the numbers that rise at a seat when the coins have arrived.
#pragma once

#include "fishing/common/fishing_pool.h"
#include "fishing/common/win_effect.h"

class FishingItemEffect;

// The rising number: a node with a label and a tween of its position.
class FishingWinNum : public FishingPart {
public:
  static void describe(ClassTable<FishingWinNum>& table);

  // Shows it, and lets the seat show what it has held back.
  void Setup(const FishingWin& win);

private:
  Ref<Label> label_;
  Ref<Node> gem_;  // shown beside a number of gems
};

class FishingWinLabels : public FishingPart {
public:
  static void describe(ClassTable<FishingWinLabels>& table);

  // The template for a win of so many bets; empty below 1. The catches of an item fish get no banner: `noFontCard`.
  static std::string GetByWinRate(int winRate, bool noFontCard);

  // Nothing is shown, and nothing held back, when there is no such template.
  void show(const std::string& effect, const FishingWin& win);
  void showNumber(const FishingWin& win);
  void Recycle(FishingWinEffect& effect) { effects_.Recycle(effect); }
  void Recycle(FishingWinNum& number) { numbers_.Recycle(number); }
  void recycleAll();

  // A new card for an item fish: "bomb", "dice" or "goldenDice". Null when there is no such template.
  FishingItemEffect* takeCard(const std::string& cardName);
  void CloseCard(const std::string& cardName, int playerIndex);

  void started() override;

private:
  Ref<Node> effectTemplates_, numberTemplates_, cardTemplates_, openCards_;
  FishingPool<FishingWinEffect> effects_;
  FishingPool<FishingWinNum> numbers_;
};
