/*
 * Counts a value up or down in fixed steps and writes it on a label. `start` only stores the roll;
 * `fixedStep` moves the time on, `writeAt` sends its share through the curve, and `write` sets the
 * label and tells the listeners.
 */
#include "engine/text/roll_number.h"

#include "engine/text/format.h"
#include "engine/time/clock.h"

void RollNumber::describe(ClassTable<RollNumber>& table) {
  table.field("label", &RollNumber::label_)
      .field("curve", &RollNumber::curve_)
      .field("cap", &RollNumber::cap_)
      .operation("stop", &RollNumber::stop);
}

void RollNumber::created() {
  if (!label_) label_ = node().get<Label>();
}

void RollNumber::start(Roll roll) {
  if (!label_) return;
  roll_ = std::move(roll);
  passed_ = 0;
  value_ = roll_.from;
  isRolling_ = true;
}

void RollNumber::write(const std::string& text) {
  if (label_) label_->setText(text);
  written(text);
}

void RollNumber::fixedStep() {
  if (!isRolling_) return;
  constexpr double hair = 1e-4;  // what many small steps may miss a time by, which may have been a float
  if (passed_ + hair >= roll_.seconds) {
    isRolling_ = false;
    // Taken out before the call, because the action may start a roll that replaces `roll_`.
    const auto end = std::exchange(roll_.end, nullptr);
    if (end) end();
    return;
  }
  passed_ += Clock::fixedStep;
  writeAt(passed_ + hair >= roll_.seconds ? 1 : passed_ / roll_.seconds);
}

void RollNumber::writeAt(double share) {
  value_ = std::lerp(roll_.from, roll_.to, curve_.at(share));
  // The cap limits only the text; `value_` runs on past it.
  const double shown = cap_ > 0 ? std::min(value_, cap_) : value_;
  write(roll_.isFloat ? formatNumber(static_cast<float>(shown), roll_.format) : formatNumber(shown, roll_.format));
}
