// Symbols that land with a movement of their own, such as wilds and scatters.
//
// A drop takes the place of its cell's symbol: it plays the frames "drop_20_000" … once and stays on the last one,
// which looks like the symbol. It lies in front of the reels, and their window does not cut it.
#pragma once

#include "slot/kit/round/plate.h"

class Drops : public Component {
public:
  void Install(CellGrid grid);
  void resize(Vec2 size) { grid_.size = size; }  // from the next drop on

  void drop(int cell, int symbol, int firstFrame = 0);
  void clear();
  bool has(int cell) const { return cells_[cell].dropped; }

  // While the win show draws the symbol.
  void setCovered(int cell, bool covered);
  // Its reel bounces: it stands so many rows below its place.
  void follow(int cell, double offset);
  void tilt(int cell, float degrees) { cells_[cell].node->setAngle(degrees); }

private:
  struct Cell {
    Ref<Node> node;
    bool dropped = false;
  };
  CellGrid grid_;
  std::vector<Cell> cells_;
};
