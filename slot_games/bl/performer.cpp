/*
 * Install copies the fan template once for each cell of the grid, in cell order, so an index into
 * fans_ is a cell number. The later calls show, replay or hide these copies and make no new ones.
 */
#include "slot_games/bl/performer.h"

#include "engine/layouts/layout.h"
#include "engine/motion/frame_animation.h"
#include "slot/kit/round/plate.h"

void BL_BL::describe(ClassTable<BL_BL>& table) {
  table.field("people", &BL_BL::people_).field("fan", &BL_BL::fan_).field("last_face", &BL_BL::lastFace_);
}

void BL_BL::Install(const CellGrid& grid) {
  for (int cell = 0; cell < grid.reels * grid.rows; ++cell) {
    Node& fan = copyOf(*fan_);
    fan.setPosition(grid.centreOf(cell));
    fans_.emplace_back(fan);
  }
}

void BL_BL::People(int mask) {
  lastFace_->setPicture("face_" + std::to_string(mask));
  people_->show();
}

void BL_BL::ResetBigRole() { people_->hide(); }

void BL_BL::ChangeFaceFanShow(const std::vector<int>& pos) {
  for (std::size_t cell = 0; cell < fans_.size(); ++cell) {
    // The entries of pos run parallel to fans_, so it needs at least one for each cell.
    if (pos[cell] < 0) continue;
    fans_[cell]->show();
    FrameAnimation& frames = *fans_[cell]->get<FrameAnimation>();
    frames.restart();
    frames.play();
  }
}

void BL_BL::closeFans() {
  for (const auto& fan : fans_) fan->hide();
}
