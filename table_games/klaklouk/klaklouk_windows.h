// Klaklouk's history and its last round.
#pragma once

#include "table_games/dice/dice_windows.h"

// Its counts are the appearances of each symbol.
class KlaKloukHistory : public HistoryWindow {
public:
  static void describe(ClassTable<KlaKloukHistory>& table);

private:
  // An empty result makes showCounts leave the round out.
  std::optional<DiceThrow> readThrow(const JSON& round) const override { return DiceThrow::ofSymbols(round); }
  void showCounts(const JSON& data) override;

  // The first label belongs to symbol 1; counts beyond the last label aren't written.
  std::vector<Ref<Label>> historyCount_lab_;
};

class KlaKloukLastRound : public DiceLastRound {
public:
  static void describe(ClassTable<KlaKloukLastRound>& table) { table.base<DiceLastRound>(); }

private:
  // The dice under "info" are read as symbols, as in the history, and passed on with the total bet
  // and the total win.
  void fill(const JSON& lastInfo) override {
    show(DiceThrow::ofSymbols(lastInfo["info"].json()), lastInfo["totalBet"].d(), lastInfo["totalWin"].d());
  }
};
