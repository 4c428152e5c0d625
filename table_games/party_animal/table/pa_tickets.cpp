/*
 * Deals the round's colours onto the ring and drives the colour in the middle. New colours go into
 * targetColor_ first and are painted afterwards: at once by JustSetColor, or by step(), which
 * walks targetIDX_ along the ring and then calls next_. ReturnColor therefore gives the new
 * colours before the pictures show them. The middle cycles while startRou_ is set, until
 * TweenFrame or ResetColor clears it.
 */
#include "table_games/party_animal/table/pa_tickets.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/motion/tween.h"
#include "engine/time/clock.h"

using Tickets = paTicketColorController;

namespace {

float angleOf(int ticket) { return -360.0f / pa::wheelSlots * static_cast<float>(ticket); }
std::string middleOf(int colour) { return "middle_" + std::to_string(colour); }

}  // namespace

void Tickets::describe(ClassTable<Tickets>& table) {
  table.field("ticket", &Tickets::ticket_)
      .field("frame", &Tickets::frame_)
      .field("midColorSpr", &Tickets::midColorSpr_);
}

// Each lies at the end of a spoke of its own.
void Tickets::created() {
  for (int place = 0; const auto& ticket : ticket_) ticket->node().parent()->setAngle(angleOf(place++));
}

// Digits are clamped to the known colours, and a string shorter than the ring leaves the remaining
// tickets as they were.
void Tickets::SetColorAry(const std::string& colors) {
  for (std::size_t place = 0; place < std::min(colors.size(), targetColor_.size()); ++place) {
    targetColor_[place] = std::clamp(colors[place] - '0', 0, pa::colours - 1);
  }
}

void Tickets::paint(std::size_t ticket) {
  ticket_.at(ticket)->setPicture("ticket_" + std::to_string(targetColor_[ticket]));
}

void Tickets::JustSetColor(const std::string& colors) {
  SetColorAry(colors);
  // Without this, step() would still call the callback of a change that is cut off here, since
  // targetIDX_ ends at the size.
  next_ = nullptr;
  for (targetIDX_ = 0; targetIDX_ < targetColor_.size(); ++targetIDX_) paint(targetIDX_);
}

void Tickets::OnStartChangeColor(const std::string& colors, std::function<void()> next) {
  SetColorAry(colors);
  next_ = std::move(next);
  targetIDX_ = 0;
  changing_.reset();
}

void Tickets::TweenFrame(int ticket) {
  startRou_ = false;
  frame_->setAngle(angleOf(ticket));
  frame_->show();
  midColorSpr_->setPicture(middleOf(ReturnColor(ticket)));
}

void Tickets::TweenColor(int ticket) {
  Tween& flash = *ticket_.at(static_cast<std::size_t>(ticket))->node().get<Tween>();
  flash.restart();
  flash.play();
}

void Tickets::SetNormal() { frame_->hide(); }

void Tickets::ResetColor() {
  startRou_ = false;
  midColorSpr_->setPicture("middle_plain");
  SetNormal();
}

void Tickets::step() {
  const double seconds = engine().clock().frameTime();
  if (startRou_ && cycling_.advance(seconds) > 0) midColorSpr_->setPicture(middleOf(rouMidColorNum_++ % pa::colours));
  for (int due = changing_.advance(seconds); due > 0 && targetIDX_ < targetColor_.size(); --due) paint(targetIDX_++);
  // next_ is emptied before the call, so the callback can start another change without its own
  // successor being lost.
  if (targetIDX_ == targetColor_.size() && next_) std::exchange(next_, nullptr)();
}
