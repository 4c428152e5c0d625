// Lights what has won on the plate: lines, cells and the amount. It lies over the plate and has its size.
//
// A lit cell is a copy of the template "lit_cell", with an underlay and a frame in the colour of its line. Its symbol
// stands out in front of the line: with its frames if it has any, else with a pulse, and a big one with a shine.
// A game may move it in its own way (slot/kit/game_effects.h).
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "slot/kit/reply/spin_data.h"
#include "slot/kit/round/plate.h"

class FrameAnimation;
class Label;
class LineLamps;
class PayLines;
class Sprite;
class Tween;

class Highlights : public Component {
public:
  static void describe(ClassTable<Highlights>& table);

  Event<const SlotData::Prize&> lit;  // its cells
  Event<> closed;

  void Install(SlotScene& scene);
  void resize(Vec2 size);  // with the plate

  // Each adds to what is lit, until `close`.
  void showLine(const SlotData::Prize& prize);  // nothing for a prize without a line
  void showCells(const SlotData::Prize& prize);
  void showScatters(const std::vector<int>& pos, bool moving);  // at rest they light up one after another
  // The symbols that move now go on without a rest.
  void playOn();

  // In the middle of the plate, or at the edge of a prize: small for one of several, larger for the only one.
  void showAmount(double win);
  void showAmountOf(const SlotData::Prize& prize, bool isOnly = false);
  void setMiddle(Vec2 middle);  // of a plate that is not seen whole
  void showWholeWinMark() { godSpeedStopMark_->show(); }

  // The picture of a prize of the whole plate, "plate_07", fades in and out.
  void showWholePlate(int symbol);
  void fadeWholePlate();

  void close();

  Vec3 placeOf(int cell) const { return cells_[cell]->worldPosition(); }

private:
  Colour colourOf(const SlotData::Prize& prize) const;
  void lightCells(const std::vector<int>& pos, Colour colour);
  Routine lightInTurn(std::vector<int> scatters);
  void hopInTurn(const SlotData::Prize& prize) const;
  Sprite* raiseSymbol(int cell, int symbol);
  void restSymbol(int cell, int symbol);
  void moveSymbol(int cell, int symbol, int count);
  void playFrames(FrameAnimation& frames, int symbol) const;
  Routine closeAfter(double time);
  void placeAmount(double win, Vec2 at, float scale, double delay);

  Ref<Node> lit_cell_, plateWin_, plaque_, godSpeedStopMark_;
  Ref<PayLines> lines_;
  Ref<LineLamps> lineLamps_;  // in a game that has them
  Ref<Node> dimmer_;          // likewise: it darkens the reels while any cell is lit
  Ref<Label> plateWinLabel_;
  Ref<Tween> amount_;  // pops up
  Ref<Sprite> wholePlate_;
  std::vector<Colour> lineColours_;  // in turn
  std::vector<Colour> countColours_;  // if there are any, frames take these: by the length of the run, 0 for no run
  Colour scatterColour_, plainColour_;
  float smallScale_ = 0.45f, onlyScale_ = 0.7f;

  SlotScene* scene_ = nullptr;
  CellGrid grid_;
  Vec2 middle_;
  std::vector<Ref<Node>> cells_;
};
