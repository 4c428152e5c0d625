/*
 * Moves up to two envelopes from their cells on the reels to fixed goals, growing on the way.
 * Install has to come first, as it supplies the grid and the goals. OnRedAni places and opens the
 * envelopes, OnRedFly sends them off, and OnRedAniClose hides the layer with its coins.
 */
#include "slot_games/gb/coin_control.h"

#include "engine/motion/frame_animation.h"
#include "engine/motion/tweens.h"

#include <algorithm>

namespace {

constexpr float scaleInCell = 0.7f, scaleAtGoal = 1.15f;
constexpr double flightSeconds = 0.5;

}  // namespace

void GB_CoinControl::describe(ClassTable<GB_CoinControl>& table) {
  table.field("redLayer", &GB_CoinControl::redLayer_)
      .field("red_coins", &GB_CoinControl::coins_)
      .field("envelopes", &GB_CoinControl::envelopes_);
}

void GB_CoinControl::Install(const CellGrid& grid) {
  grid_ = grid;
  // The goals are the positions from the layout, so they are read before OnRedAni moves an
  // envelope away.
  for (const auto& envelope : envelopes_) goals_.push_back(envelope->position());
}

void GB_CoinControl::OnRedAni(const std::vector<int>& redPos) {
  std::vector<int> cells;
  for (int cell = 0; cell < std::ssize(redPos); ++cell) {
    if (redPos[cell] >= 0) cells.push_back(cell);
  }
  // Cell order runs along the rows, so it is sorted by reel. With five reels, cells 4 and 5 become
  // 5 and 4, since cell 5 is on reel 0.
  std::ranges::stable_sort(cells, {}, [this](int cell) { return cell % grid_.reels; });

  redLayer_->show();
  for (std::size_t side = 0; side < envelopes_.size(); ++side) {
    Node& envelope = *envelopes_[side];
    // With a single cell just the first envelope is shown, and with none neither is, so front()
    // and back() are not reached on an empty list.
    envelope.setShown(side < cells.size());
    if (!envelope.isShown()) continue;
    TweenPosition::begin(envelope, grid_.centreOf(side == 0 ? cells.front() : cells.back()), 0);
    TweenScale::begin(envelope, scaleInCell, 0);
    envelope.get<FrameAnimation>()->restart();
    envelope.get<FrameAnimation>()->play();
  }
}

void GB_CoinControl::OnRedFly() {
  for (std::size_t side = 0; side < envelopes_.size(); ++side) {
    TweenPosition::begin(*envelopes_[side], goals_[side], flightSeconds);
    TweenScale::begin(*envelopes_[side], scaleAtGoal, flightSeconds);
  }
}

void GB_CoinControl::OnRedAniClose() {
  coins_->hide();
  redLayer_->hide();
}
