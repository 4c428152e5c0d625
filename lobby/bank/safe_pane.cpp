/*
 * Previews and checks one transfer between wallet and safe, in the direction that fromSafe_ sets.
 * Open empties the field and draws the first preview; clickMove checks the amount and hands it to
 * the move hook, which the owner has to set beforehand. No balance is kept here: source and target
 * read the models at each call.
 */
#include "lobby/bank/safe_pane.h"

#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "models/bank/bank.h"
#include "models/player/user.h"
#include "shell/common/written.h"
#include "shell/widgets/amount_field.h"
#include "shell/windows/window_base.h"
#include "shell/windows/window_manager.h"

namespace {

double inSafe() { return static_cast<double>(bank().goldInCase); }

}  // namespace

void SafePane::describe(ClassTable<SafePane>& table) {
  table.field("fromSafe", &SafePane::fromSafe_)
      .field("tooMuch_msg", &SafePane::tooMuch_msg_)
      .field("nothing_msg", &SafePane::nothing_msg_)
      .field("safeUI", &SafePane::safeUI_)
      .field("amount_input", &SafePane::amount_input_)
      .field("source_lab", &SafePane::source_lab_)
      .field("target_lab", &SafePane::target_lab_)
      .field("move_btn", &SafePane::move_btn_)
      .field("colors", &SafePane::colors_)
      .operation("preview", &SafePane::preview)
      .operation("clickMove", &SafePane::clickMove);
}

double SafePane::source() const { return fromSafe_ ? inSafe() : user().show_gold(); }
double SafePane::target() const { return fromSafe_ ? user().show_gold() : inSafe(); }

void SafePane::Open() {
  amount_input_->setUpbound(upbound);
  amount_input_->clear();
  preview();
  node().show();
}

void SafePane::preview() {
  const auto amount = static_cast<double>(amount_input_->value());
  // An amount equal to the source is covered: 500 out of 500 leaves 0. With 600 the figure is
  // worked out as -100 and takes the second colour and an outline. at() throws if colors_ has
  // fewer than two entries.
  const bool isCovered = amount <= source();
  source_lab_->setText(safeUI_->texts().format(isCovered ? "ok_format" : "fail_format", goldText(source() - amount)));
  source_lab_->setColour(colors_.at(isCovered ? 0 : 1));
  source_lab_->setOutline(!isCovered);
  target_lab_->setText(goldText(target() + amount));
  move_btn_->setState(isCovered && amount > 0 ? Button::Normal : Button::Disabled);
}

void SafePane::clickMove() {
  if (WindowManager::count() > 0) return;  // the Return key gets past a message box
  // The source may have changed since the last preview, so the amount is compared with it again
  // before the hook runs.
  const std::int64_t amount = amount_input_->value();
  if (amount < 1) WindowManager::Alert(safeUI_->texts().message(nothing_msg_));
  else if (static_cast<double>(amount) > source()) WindowManager::Alert(safeUI_->texts().message(tooMuch_msg_));
  else move(amount);
}
