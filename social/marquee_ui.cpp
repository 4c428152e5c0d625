/*
 * Moves queued messages across the lane, a bit further each frame. The front of `ring_` is the
 * text on the label, so whatever changes the front has to call `startNext`.
 */
#include "social/marquee_ui.h"

#include <algorithm>

#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"

namespace {

constexpr std::size_t ringSize = 10;
constexpr double pixelsASecond = 160;

}  // namespace

void MarqueeUI::describe(ClassTable<MarqueeUI>& table) {
  table.field("marqueeRibbon", &MarqueeUI::ribbon_)
      .field("lane", &MarqueeUI::lane_)
      .field("emergency_lab", &MarqueeUI::emergency_lab_);
}

void MarqueeUI::Install() {
  ring_.clear();
  startNext();
}

void MarqueeUI::EmergencyMsg(std::string text, int) {
  if (text.empty()) return;
  std::ranges::replace(text, '\n', ' ');
  // The front is running and must stay; the one behind it makes room.
  if (ring_.size() == ringSize) ring_.erase(ring_.begin() + 1);
  ring_.push_back(std::move(text));
  // A size of one means that nothing was running.
  if (ring_.size() == 1) startNext();
}

void MarqueeUI::startNext() {
  ribbon_->setShown(!ring_.empty());
  emergency_lab_->setText(ring_.empty() ? "" : ring_.front());
  emergency_lab_->node().setX(lane_->size().x / 2);
}

void MarqueeUI::step() {
  if (ring_.empty()) return;
  Node& text = emergency_lab_->node();
  text.setX(text.x() - static_cast<float>(pixelsASecond * engine().clock().frameTime()));
  // In a lane of 400, a text of 100 runs from 200 to -300, in about 3 seconds.
  if (text.x() + emergency_lab_->textSize().x > -lane_->size().x / 2) return;
  ring_.pop_front();
  startNext();
}
