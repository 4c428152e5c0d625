// Klaklouk's table. The player has three seconds to look at the dice; meanwhile the shaker's clip lights the areas,
// writes the result line and plays the effect of a triple.
#pragma once

#include "table_games/dice/dice_table.h"

// The symbols of the last rounds: a row of marks for each symbol, a column for each round, the newest first.
class PlateHistory : public Component {
public:
  static void describe(ClassTable<PlateHistory>& table);
  void Sync(const JSON& record);
  void NewPointPerfor();  // flashes the first column

private:
  std::vector<Ref<Node>> listItem_;
  Ref<Node> firstPoint_;
};

class KlaKloukTable : public DiceTable {
public:
  static void describe(ClassTable<KlaKloukTable>& table);

  Hook<void(const JSON& record)> windowHistorySync;  // a round has joined the history

private:
  DiceResult readResult(const JSON& record) const override;
  void keepRecord(Source source, const JSON& record) override;
  void onOpenAniDone() override;
  void cleanReveal() override;
  void showHistory(bool isRoundOver) override;

  // ---- called by the clip
  void shineStart();
  void ShowWinArea() { showWinArea(true); }
  void FadeOutShine();
  void StillWinArea() { showWinArea(false); }
  void ShowBottomItem() { setBottomWinLab("  ", ""); }
  void onClearWinEffect() { cleanReveal(); }

  Ref<PlateHistory> plateHistoryManager_;
  Ref<Node> diceBG_, diceShow_;  // the triple effect: it darkens the table, and shines around the dice
  double lookDiceTime_ = 3, showShineTime_ = 0.375, fadeOutShineTime_ = 0.3;
  float maskAlpha_ = 0.7843137f, minAlpha_ = 0.003f;
  JSON keptResult_ = nullptr;  // joins the plate history when its show is over
};
