// What shows the result of a spin: reels, lamps, falling tiles, cards. The round knows no more of it than this.
#pragma once

#include "engine/base/event.h"
#include "engine/base/geometry.h"
#include "engine/nodes/component.h"

#include <vector>

class SlotScene;
struct SpinData;

class Plate : public Component {
public:
  Hook<void()> canStop;  // from now on the player may cut it short
  Hook<void()> atRest;   // the result stands; told once for each start, and never inside of it

  virtual void Install(SlotScene& scene) = 0;

  // A symbol for each cell.
  virtual std::vector<int> symbols() const = 0;
  // Stands still with these symbols; with none, it chooses some itself.
  virtual void show(const std::vector<int>& symbols) = 0;

  // The spin stays as it is until the plate is at rest.
  virtual void start(const SpinData& spin) = 0;
  virtual void stopEarly() = 0;
  // What has come to rest is no result yet, like the cards of a deal: the round waits for its `playNextPlate`.
  virtual bool awaitsPlayer() const { return false; }

  virtual void setFreeLook(bool /*free*/) {}
  // Leaves a cell's symbol out while the win show draws it in its place.
  virtual void setCovered(int /*cell*/, bool /*covered*/) {}
};

// Where the cells lie in an area that they fill, counted from its middle.
struct CellGrid {
  Vec2 size;
  int reels = 1, rows = 1;

  Vec2 cellSize() const { return {size.x / reels, size.y / rows}; }
  Vec2 centreOf(int cell) const {
    return {(cell % reels - (reels - 1) / 2.0f) * cellSize().x, ((rows - 1) / 2.0f - cell / reels) * cellSize().y};
  }
};
