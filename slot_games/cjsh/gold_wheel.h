// The gold of one reel. While it rolls, gold symbols have pictures of their own ("gold_symbol_07"). At rest a gold tile
// lies behind each; with a win their block shines, and a mark tells of each that multiplies the prize that is lit.
// A locked reel is gold from top to bottom, under its gable, and plain symbols roll over that.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot_games/cjsh/gold_strip.h"

class Reel;

class CJSH_GoldWheel : public Component {
public:
  static void describe(ClassTable<CJSH_GoldWheel>& table);

  void Install(Reel& reel, int rollNo);
  int rollNo() const { return rollNo_; }

  // The reel stands still, and nothing shines.
  void show(GoldRows rows);
  GoldRows rows() const { return rows_; }
  void roll(GoldStrip::Run run, GoldRows result);
  void land();

  bool isLocked() const { return locked_->isShown(); }
  void setLocked(bool locked);

  void setShining(bool shines);
  // The prize covers this row, with this symbol.
  void mark(int row, int symbol);
  void clearMarks();

private:
  std::string dress(int symbol, bool isGold) const;

  std::vector<Ref<Node>> tiles_, blazes_;  // by row; a blaze is for the dearest symbol
  Ref<Node> shine_, locked_, doubleText_;

  Ref<Reel> reel_;
  int rollNo_ = 0;
  GoldStrip strip_;
  GoldRows rows_{}, coming_{};
};
