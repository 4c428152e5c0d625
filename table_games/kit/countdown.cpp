/*
 * Shows the seconds it is given and raises the events of the countdown. It has no clock of its
 * own: the caller may send a value each frame, and only a change has an effect.
 */
#include "table_games/kit/countdown.h"

#include "engine/text/label.h"

namespace {

constexpr int lastRed = 10, lastTicking = 5;

std::string tokensOf(int value) {
  std::string tokens;
  // 10 becomes "r1r0" and 11 becomes "b1b1": the whole number sets the colour of each digit.
  for (const char digit : std::to_string(value)) tokens += {value <= lastRed ? 'r' : 'b', digit};
  return tokens;
}

}  // namespace

void Countdown::describe(ClassTable<Countdown>& table) {
  table.field("dial", &Countdown::dial_)
      .field("lastDial", &Countdown::lastDial_)
      .field("counter_lab", &Countdown::counter_lab_)
      .field("counterSound", &Countdown::counterSound_)
      .field("counterDoneSound", &Countdown::counterDoneSound_);
}

void Countdown::cleanCounter() {
  hasStarted_ = false;
  // With no value remembered, the next one counts as a change even if it equals the last one
  // shown.
  counter_value_.reset();
  dial_->hide();
}

void Countdown::setCounterLab(int value) {
  // Values out of range are remembered too, so the dial is hidden once and not again each frame.
  if (std::exchange(counter_value_, value) == value) return;
  const bool isInRange = value >= 0 && value <= counterMax_value_;
  dial_->setShown(isInRange);
  if (!isInRange) return;
  counter_lab_->setText(tokensOf(value));
  if (lastDial_) lastDial_->setShown(value <= lastTicking);
  if (!std::exchange(hasStarted_, true)) onCounterStartEvent(value);
  if (value > lastTicking) return;
  sendMessage(counter_lab_->node(), "ResetToBeginning");
  sendMessage(counter_lab_->node(), "PlayForward");
  playSE(value == 0 ? counterDoneSound_ : counterSound_);
  if (value == 0) onCounterZero();
}
