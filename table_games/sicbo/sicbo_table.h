// Sic bo's table: the announcer reveals a result while the winning areas blink, then the shaker gives way to the
// result line.
#pragma once

#include "table_games/dice/chip_payout.h"
#include "table_games/dice/dice_table.h"

class Announcer;
class BoardZoom;
class ThrowRow;

// The last results, and the rounds since the last triple.
class HistoryStrip : public Component {
public:
  static void describe(ClassTable<HistoryStrip>& table);
  void showData(const JSON& record);

private:
  std::vector<Ref<ThrowRow>> rounds_;
  Ref<Label> noTri_lab_;
};

// The server names each player's bet. A few players share a spot, whose pile grows in even steps.
class SicboChips : public ChipPayout {
public:
  static void describe(ClassTable<SicboChips>& table);

private:
  std::vector<Heap> readOthers(const JSON& tableBets) const override;
  int levelOf(Amount amount, Whose whose) const override;
  std::string valueParse(Amount amount) const override;

  int coinUsePlayerCount_ = 2;
  Amount valuePerCoin_ = 250;
};

class SicboTable : public DiceTable {
public:
  static void describe(ClassTable<SicboTable>& table);
  void install(TableScene& ownScene, DiceSession& ownSession) override;

private:
  DiceResult readResult(const JSON& record) const override;
  void onOpenAniDone() override;
  void cleanReveal() override;
  void showHistory(bool isRoundOver) override;

  Ref<Announcer> announcer_;
  Ref<HistoryStrip> historyBtnUI_;
  Ref<BoardZoom> zoom_;
};
