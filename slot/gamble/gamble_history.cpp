/*
 * Draws the row in two layers: `show` picks each cell's picture from the scorecard, while `dim`
 * and `addLook` change a list of looks that `paint` lays over card, frame and light. Neither layer
 * updates the other, so a new card takes both a `show` and an `addLook`.
 */
#include "slot/gamble/gamble_history.h"

#include "engine/drawing/sprite.h"

namespace {

constexpr float earlier = 0.42f, lost = 0.5f, won = 1;

}  // namespace

void GambleHistory::describe(ClassTable<GambleHistory>& table) {
  table.field("history_back", &GambleHistory::history_back_)
      .field("history_external", &GambleHistory::history_external_)
      .field("winLight", &GambleHistory::winLight_)
      .field("prefix", &GambleHistory::prefix_);
}

void GambleHistory::show(const std::string& scorecard) {
  for (std::size_t cell = 0; cell < history_back_.size(); ++cell) {
    history_back_[cell]->setPicture(cell < scorecard.size() ? prefix_ + scorecard[cell] : "");
  }
}

void GambleHistory::dim() {
  looks_.clear();
  paint();
}

void GambleHistory::addLook(bool hasWon) {
  looks_.insert(looks_.begin(), {hasWon ? won : lost, hasWon});
  paint();
}

void GambleHistory::paint() {
  // Pads with earlier looks and cuts off the oldest: with 8 cells, a ninth look falls out.
  looks_.resize(history_back_.size(), {earlier, false});
  for (std::size_t cell = 0; cell < looks_.size(); ++cell) {
    const auto [brightness, isLit] = looks_[cell];
    const Colour grey{brightness, brightness, brightness, 1};
    history_back_[cell]->setColour(grey);
    history_external_.at(cell)->setColour(grey);
    winLight_.at(cell)->setShown(isLit);
  }
}
