/*
 * Puts the question and hands one answer to the callback given at opening. Keep and exit take the
 * callback out, raise the bar's cover and answer through a delayed call. The close and pay buttons
 * shut the window first and answer at once. Binding a phone goes through keep or close, depending
 * on the confirmation.
 */
#include "slot/bar/slot_button_keep_ui.h"

#include "account/screens/bind_phone_ui.h"
#include "engine/text/label.h"
#include "engine/text/signs.h"
#include "engine/widgets/input.h"
#include "models/player/user.h"
#include "shell/common/common_manager.h"
#include "shell/windows/window_manager.h"
#include "slot/bar/bar_part.h"
#include "slot/bar/slot_button_controller.h"

namespace {

constexpr int passwordLength = 4;

}  // namespace

void SlotButtonKeepUI::describe(ClassTable<SlotButtonKeepUI>& table) {
  using Self = SlotButtonKeepUI;
  table.base<WindowBase>()
      .field("keepWindow", &Self::keepWindow_)
      .field("noKeepWindow", &Self::noKeepWindow_)
      .field("pwd_obj", &Self::pwd_obj_)
      .field("noPwd_obj", &Self::noPwd_obj_)
      .field("goBind_btn", &Self::goBind_btn_)
      .field("pw_input", &Self::pw_input_)
      .field("noKeepMsg_lab", &Self::noKeepMsg_lab_)
      .field("mac_lab", &Self::mac_lab_)
      .field("time_lab", &Self::time_lab_)
      .operation("ClickKeepMac", &Self::ClickKeepMac)
      .operation("ClickExitMac", &Self::ClickExitMac)
      .operation("ClickPay", &Self::ClickPay)
      .operation("ClickGoBind", &Self::ClickGoBind);
}

void SlotButtonKeepUI::OpenKeepWindow(int openType, bool canUsePwd, int keepTime, int machine, Callback callback) {
  openType_ = openType;
  callback_ = std::move(callback);
  openBindPhone = false;
  // Below one second there is nothing to keep, so the refusal shows instead. The time is given in
  // minutes: 90 seconds read 1.5.
  keepWindow_->setShown(keepTime >= 1);
  noKeepWindow_->setShown(keepTime < 1);
  noKeepMsg_lab_->setText(texts().format("nokeep_format", common().returnVipName(user().vipCanKeepMac, false)));
  // Machines count from 0, so machine 0 is shown as 1.
  mac_lab_->setText(texts().format("mac_format", machine + 1));
  time_lab_->setText(texts().format("time_format", formatNumber(keepTime / 60.0, "0.##")));
  pw_input_->setText("");
  pwd_obj_->setShown(canUsePwd);
  noPwd_obj_->setShown(!canUsePwd);
  goBind_btn_->setShown(!user().is_verify());
  Open();
}

void SlotButtonKeepUI::closeWindow() {
  callback_ = nullptr;
  // An answer still waiting in `leave` must not arrive after the window was closed without one.
  answering_.cancel();
  pw_input_->setText("");
  Close();
}

void SlotButtonKeepUI::ClickKeepMac() {
  const std::string password = pw_input_->text();
  // No password is fine, but three signs bring the alert; the callback stays, so the player can
  // try again.
  if (password.empty() || signsIn(password) == passwordLength) return leave(Result::Keep, password);
  // Otherwise a later plain keep would still lead to binding a phone.
  openBindPhone = false;
  alert("pwdFormatError_msg");
}

void SlotButtonKeepUI::ClickGoBind() {
  const auto answer = [this](bool binds) {
    openBindPhone = binds;
    if (binds) ClickKeepMac();
    else ClckiCloseBtn();
  };
  const TextTable binding = bindPhoneWindow().texts();
  WindowManager::Confirm(*this, binding.message("isInMac02_msg"), "", Window::Usual, binding.button("goBindPhone_btn"),
                         Window::Main, answer, binding.message("isInMac_tip"));
}

void SlotButtonKeepUI::leave(Result result, const std::string& password) {
  // The window stays open, so the callback is taken out: a second press on any answer then finds
  // none and does nothing.
  const Callback callback = std::exchange(callback_, nullptr);
  if (!callback) return;
  const bool showsBox = openType_ == 1;  // long enough to be read
  BarPart::barOf(*this).openLoading(showsBox ? 2 : openType_);
  // Type 1 shows cover 2 and answers after 0.3 seconds; other types keep their own cover and wait
  // 0.
  answering_ = after(showsBox ? 0.3 : 0, [callback, result, password] { callback(result, password); });
}

void SlotButtonKeepUI::closeWith(Result result) {
  // Copied, because `closeWindow` clears the member. Closing first lets the callback open the
  // window again without losing it.
  const Callback callback = callback_;
  if (!callback) return;
  closeWindow();
  callback(result, "");
}
