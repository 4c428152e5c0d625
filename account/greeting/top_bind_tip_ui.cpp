/*
 * Fills in and opens a small hint about the gold for binding, and lets the greeting continue
 * whether or not it was shown.
 */
#include "account/greeting/top_bind_tip_ui.h"

#include "engine/text/label.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "shell/common/written.h"

void topBindTipUI::describe(ClassTable<topBindTipUI>& table) {
  table.base<SharedWindow>().field("value_lab", &topBindTipUI::value_lab_);
}

void topBindTipUI::greet(Step, Next next) {
  OpenAni();
  next();
}

void topBindTipUI::OpenAni() {
  // A verified player also loses a bubble that is still open, whereas a missing reward leaves the
  // window as it is.
  if (user().is_verify()) return CloseAni();
  if (setting().getBindGold() <= 0) return;
  value_lab_->setText("+" + goldText(setting().getBindGold()));
  Open();
}
