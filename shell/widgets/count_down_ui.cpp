/*
 * Counts down to a server timestamp and then calls back. `Install` sets the format and
 * `StartCount` the target; `step` compares that with the server's clock and writes the label only
 * when the number of seconds has changed.
 */
#include "shell/widgets/count_down_ui.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "session/facade/qor.h"
#include "shell/numbers/time_left.h"
#include "shell/root/global.h"

void countDownUI::describe(ClassTable<countDownUI>& table) {
  table.field("view", &countDownUI::view_).field("label", &countDownUI::label_);
}

void countDownUI::created() {
  if (!view_) view_ = node();
  if (!label_) label_ = node().get<Label>();
}

void countDownUI::Install(std::string format, TYPE type) {
  format_ = std::move(format);
  targetType_ = type;
  // Forgetting the last number makes the next step write the label in the new format.
  countDownValue_.reset();
}

void countDownUI::StartCount(int targetTime, std::function<void()> callback) {
  targetTime_ = targetTime;
  countDownValue_.reset();
  timesUpEvent_ = std::move(callback);
  view_->show();
}

void countDownUI::TimesUp() {
  // Target and view are settled before the callback runs; done afterwards, this would end and hide
  // a count started in it.
  targetTime_.reset();
  view_->hide();
  if (const auto done = std::exchange(timesUpEvent_, nullptr)) done();  // it may start the next count
}

void countDownUI::step() {
  if (!targetTime_) return;
  const int left = *targetTime_ - global().QOR->timestamp();
  if (std::exchange(countDownValue_, left) == left) return;
  label_->setText(text(left));
  // A target already past ends on the first step.
  if (left < 1) TimesUp();
}

std::string countDownUI::text(int left) const {
  const TimeLeft time(left, targetType_ == TYPE::DDHHMMSS);
  switch (targetType_) {
    case TYPE::DDHHMMSS: return formatText(format_, time.days, time.hours, time.minutes, time.seconds);
    case TYPE::HHMMSS: return formatText(format_, time.hours, time.minutes, time.seconds);
    case TYPE::MMSS: return formatText(format_, time.minutes, time.seconds);
    case TYPE::SS: break;
  }
  // Minutes are folded into seconds: 2 minutes and 5 seconds give 125.
  return formatText(format_, time.minutes * 60 + time.seconds);
}
