/*
 * Works out the wait from the end time in Setting, not from a counter of its own, so it goes on
 * while the page is hidden and is the same for all pages.
 */
#include "account/screens/sms_countdown.h"

#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "models/player/setting.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"
#include "shell/windows/window_base.h"

void SmsCountdown::describe(ClassTable<SmsCountdown>& table) {
  table.field("resend_btn", &SmsCountdown::resend_btn_)
      .field("countdown_lab", &SmsCountdown::countdown_lab_)
      .field("format", &SmsCountdown::format_);
}

int SmsCountdown::secondsLeft() {
  const int now = global().QOR->timestamp();
  // With the end at 100, a clock at 90 gives 10, and one at 105 gives 0.
  return std::max(setting().canSendSmsTime, now) - now;
}

int SmsCountdown::sendsLeft() { return setting().sendMax - setting().sendCount; }

void SmsCountdown::fixedStep() {
  // Button and label are touched only when the number changes.
  if (const int seconds = secondsLeft(); seconds != count_) show(seconds);
}

void SmsCountdown::show(int seconds) {
  count_ = seconds;
  resend_btn_->setUsable(seconds == 0);
  countdown_lab_->setText(seconds == 0 ? "" : node().getInParents<WindowBase>()->texts().format(format_, seconds));
}
