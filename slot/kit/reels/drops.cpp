/*
 * Keeps one hidden, animated node for each cell and shows it when a symbol drops there. The flag
 * of a cell says whether it has a drop, apart from whether that is visible, so a drop can be
 * covered and uncovered again.
 */
#include "slot/kit/reels/drops.h"

#include "engine/motion/frame_animation.h"
#include "engine/text/format.h"

namespace {

constexpr int dropDepth = 1;  // between the reels and what the win show lights

}  // namespace

void Drops::Install(CellGrid grid) {
  grid_ = grid;
  for (int cell = 0; cell < grid.reels * grid.rows; ++cell) {
    Node& added = node().add("drop_" + std::to_string(cell));
    added.hide();
    added.setDepth(dropDepth);
    added.add<Sprite>();
    added.add<FrameAnimation>([](FrameAnimation& frames) {
      frames.passes = 1;
      frames.fits = true;
    });
    cells_.push_back({added});
  }
}

void Drops::drop(int cell, int symbol, int firstFrame) {
  Cell& one = cells_[cell];
  one.dropped = true;
  FrameAnimation& frames = *one.node->get<FrameAnimation>();
  frames.setPrefix("drop_" + formatNumber(symbol, "00") + "_");
  frames.restart();
  frames.play();
  // Skips ahead by stepping the animation, so a drop can appear partly or wholly played.
  for (int frame = 0; frame < firstFrame; ++frame) frames.advance();
  follow(cell, 0);
  one.node->show();
}

void Drops::clear() {
  for (Cell& cell : cells_) {
    cell.dropped = false;
    cell.node->hide();
  }
}

// Uncovering a cell without a drop leaves its node hidden.
void Drops::setCovered(int cell, bool covered) { cells_[cell].node->setShown(has(cell) && !covered); }

void Drops::follow(int cell, double offset) {
  // Upwards is positive, hence the minus: an offset of 0.25 in cells 100 high puts the drop 25
  // lower.
  cells_[cell].node->setPosition(grid_.centreOf(cell) - Vec2{0, static_cast<float>(offset * grid_.cellSize().y)});
}
