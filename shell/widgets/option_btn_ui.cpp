/*
 * Runs an options row that is an action button, a switch or a plain message. `InstallBtn` picks
 * the kind, and clicks reach `ask`, which gives the callback a value and a function to answer
 * with. Until the answer comes, `isLoading_` holds back further clicks.
 */
#include "shell/widgets/option_btn_ui.h"

#include "engine/text/label.h"
#include "engine/widgets/button.h"

void OptionBtnUI::describe(ClassTable<OptionBtnUI>& table) {
  table.field("action_btn", &OptionBtnUI::action_btn_)
      .field("bool_btn", &OptionBtnUI::bool_btn_)
      .field("open_obj", &OptionBtnUI::open_obj_)
      .field("close_obj", &OptionBtnUI::close_obj_)
      .field("actionBtnTitle_lab", &OptionBtnUI::actionBtnTitle_lab_)
      .field("openBtnTitle_lab", &OptionBtnUI::openBtnTitle_lab_)
      .field("closeBtnTitle_lab", &OptionBtnUI::closeBtnTitle_lab_)
      .field("msg_lab", &OptionBtnUI::msg_lab_)
      .field("colors", &OptionBtnUI::colors_);
}

void OptionBtnUI::created() {
  action_btn_->click.code = [this] { ClickBtnEvent(); };
  bool_btn_->get<Button>()->click.code = [this] { clickBool(); };
}

void OptionBtnUI::InstallBtn(BTNTYPE type, bool isOn, bool button_enable, const std::vector<std::string>& msg,
                             Callback next) {
  callback_ = std::move(next);
  isLoading_ = false;
  action_btn_->node().setShown(type == BTNTYPE::ACTION);
  bool_btn_->setShown(type == BTNTYPE::BOOL);
  msg_lab_->node().setShown(type == BTNTYPE::MSG);
  const auto write = [&msg](Label& label, std::size_t place) {
    // A text that is not given leaves the label as it was.
    if (place < msg.size()) label.setText(msg[place]);
  };
  switch (type) {
    case BTNTYPE::ACTION:
      write(*actionBtnTitle_lab_, 0);
      action_btn_->setUsable(button_enable);
      // Colour 0 is for a usable button and 1 for an unusable one; `at` throws if the layout gives
      // too few.
      return actionBtnTitle_lab_->setColour(colors_.at(button_enable ? 0 : 1));
    case BTNTYPE::BOOL:
      write(*openBtnTitle_lab_, 0);
      write(*closeBtnTitle_lab_, 1);
      return setBoolView(isOn);
    case BTNTYPE::MSG: return write(*msg_lab_, 0);
  }
}

void OptionBtnUI::setBoolView(bool enabled) {
  default_opt_ = enabled;
  open_obj_->setShown(enabled);
  close_obj_->setShown(!enabled);
}

void OptionBtnUI::ClickBtnEvent() {
  if (!isLoading_) ask(0, false);
}

void OptionBtnUI::clickBool() {
  if (isLoading_) return;
  // The switch flips before it asks: from off it shows on and sends 1, and an answer other than 1
  // turns it off again.
  setBoolView(!default_opt_);
  ask(default_opt_ ? 1 : 0, true);
}

void OptionBtnUI::ask(int value, bool showsAnswer) {
  // Without a callback nobody would answer, so the row must not be locked.
  if (!callback_) return;
  // Set before the call, because an answer given at once clears it; set afterwards, it would lock
  // the row.
  isLoading_ = true;
  const Callback asked = callback_;  // it may install the row anew
  asked(value, [self = Ref(this), showsAnswer](int answer) {
    // The answer may come after the row is gone.
    if (!self) return;
    if (showsAnswer) self->setBoolView(answer == 1);
    self->isLoading_ = false;
  });
}
