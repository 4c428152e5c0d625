/*
 * Compares the expiry with the server's clock on each fixed step and writes the difference, so
 * that no remaining time is kept that could drift.
 */
#include "shell/numbers/ui_label_counter.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "session/facade/qor.h"
#include "shell/numbers/time_left.h"
#include "shell/root/global.h"

void UILabelCounter::describe(ClassTable<UILabelCounter>& table) { table.field("lab", &UILabelCounter::lab_); }

void UILabelCounter::created() {
  if (!lab_) lab_ = node().get<Label>();
}

void UILabelCounter::Init(int expire, std::function<void()> doneCallback) {
  expireTime_ = expire;
  doneEvent_ = std::move(doneCallback);
  node().show();
  countDown();
}

void UILabelCounter::countDown() {
  const int left = expireTime_ - global().QOR->timestamp();
  if (left < 1) {
    node().hide();
    // Emptied before the call, so that an `Init` made inside it keeps its own callback.
    if (const auto done = std::exchange(doneEvent_, nullptr)) done();  // it may start the next countdown
    return;
  }
  // Hours run on past a day: 90061 seconds are shown as 25:01:01.
  const TimeLeft time(left);
  lab_->setText(formatText("{0:00}:{1:00}:{2:00}", time.hours, time.minutes, time.seconds));
}
