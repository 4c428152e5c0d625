// The results of a shoe as beads on a grid, column by column, with a dot for each pair.
//
//   <node name="beads" size="240 144"><BeadPlate columns="10" keeps="newest" blinkTime="3"/></node>
//
// Of more results than it has cells it keeps the first or the newest. The bead of the last result can blink, for
// `blinkTime` seconds or with -1 for good; all plates blink in step. The paper is not its own.
#pragma once

#include "engine/drawing/widget.h"
#include "table_games/cards/card_record.h"

// Six rows of cells, as on all road maps.
struct MarkGrid {
  static constexpr int rows = 6;
  Rect all;
  int columns = 1;

  Rect cell(int column, int row) const;
  void addLines(Mesh& mesh) const;
};

class BeadPlate : public Widget {
public:
  enum class Keeps { First, Newest };
  static constexpr int rows = MarkGrid::rows;

  static void describe(ClassTable<BeadPlate>& table);

  // `isNew` lets the last result blink, if it is among the beads.
  void show(const CardHistory& history, bool isNew);
  const CardHistory& beads() const { return beads_; }
  bool isBlinking() const { return blinksUntil_.has_value(); }

  void step() override;
  void build(Mesh& mesh) override;

private:
  int columns_ = 10;
  Keeps keeps_ = Keeps::First;
  double blinkTime_ = 0;
  CardHistory beads_;
  std::optional<double> blinksUntil_;
};

std::span<const char* const> choiceNames(BeadPlate::Keeps);
