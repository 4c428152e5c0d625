// The bet: the levels of this game and room, the one that is chosen, and the one that the running spin was made with.
//
// The last chosen level is kept on the device, one for each player and all games. Amounts are in the room's money.
#pragma once

#include "slot/bar/bar_part.h"

class Label;

class BarBet : public BarPart {
public:
  static void describe(ClassTable<BarBet>& table);

  // Reads the levels from the catalogue and takes the stored one; else the one it had, else the last.
  void load();
  void choose(int level, bool save);  // one outside the table is ignored
  // The level of a replay. A line bet that the room doesn't have stands in for level 0 until the next `load`.
  void chooseRecorded(double lineBet);
  void commit() { spinLevel_ = level_; }  // a spin begins

  int level() const { return level_; }
  int levelCount() const { return static_cast<int>(lineBets_.size()); }
  int lines() const { return lines_; }
  double lineBet(int level) const;  // 0 outside the table
  double total(int level) const { return lineBet(level) * lines_; }
  std::string lineBetText() const;

  // What 1 on the bar is worth. A game with bets of its own counts in units: the room's first line bet, cut to a whole.
  double unitValue() const;
  double spinLineBet() const;
  double spinTotal() const;
  double specialSpinTotalBet = 0;  // of a game that has bets of its own

private:
  bool has(int level) const { return level >= 0 && level < levelCount(); }

  Ref<Label> totalbet_lab_;
  std::vector<double> lineBets_;
  int lines_ = 0, level_ = 0, spinLevel_ = 0;
};
