/*
 * Runs the pages and requests of the second password. One of three pages is shown at a time, and
 * closing a form means showing the choice again. Each request is wrapped in loading(), and a new
 * one isn't sent while isLoading() holds. A success ends in finish(), which closes the window; a
 * refusal goes through the table of its request and leaves the page open.
 */
#include "account/screens/second_pwd_ui.h"

#include "account/screens/bind_phone_ui.h"
#include "account/screens/refusals.h"
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "shell/common/common_manager.h"

namespace {

constexpr Refusal<secondPwdUI> setRefusals[] = {{204, "err204", nullptr}, {0, nullptr, nullptr}};
constexpr Refusal<secondPwdUI> editRefusals[] = {
    {204, "err204", nullptr},
    {205, "err205", nullptr},
    {0, nullptr, nullptr},
};
// No code has a row of its own here, so only a missing answer, a code below 0, brings up a
// message.
constexpr Refusal<secondPwdUI> phoneRefusals[] = {{0, nullptr, nullptr}};

}  // namespace

void secondPwdUI::describe(ClassTable<secondPwdUI>& table) {
  table.base<WindowBase>()
      .field("choice_obj", &secondPwdUI::choice_obj_)
      .field("Pwdset_obj", &secondPwdUI::Pwdset_obj_)
      .field("PwdEdit_obj", &secondPwdUI::PwdEdit_obj_)
      .field("set_btn", &secondPwdUI::set_btn_)
      .field("edit_btn", &secondPwdUI::edit_btn_)
      .field("setNew_input", &secondPwdUI::setNew_input_)
      .field("setRe_input", &secondPwdUI::setRe_input_)
      .field("editOld_input", &secondPwdUI::editOld_input_)
      .field("editNew_input", &secondPwdUI::editNew_input_)
      .field("editRe_input", &secondPwdUI::editRe_input_)
      .operation("ClickSetPWD", &secondPwdUI::ClickSetPWD)
      .operation("ClickEditPWD", &secondPwdUI::ClickEditPWD)
      .operation("ClickPhonePWD", &secondPwdUI::ClickPhonePWD)
      .operation("ClickSetPwdSend", &secondPwdUI::ClickSetPwdSend)
      .operation("ClickEditPwdSend", &secondPwdUI::ClickEditPwdSend);
}

// ---- the pages

void secondPwdUI::Open() {
  // The window may have been left on a form, so buttons and page are put right before it is shown.
  resetButtonType();
  ClosePwdWindow();
  WindowBase::Open();
}

void secondPwdUI::back() { choice_obj_->isShown() ? Close() : ClosePwdWindow(); }

void secondPwdUI::resetButtonType() {
  // One flag drives both buttons, so just one of them is usable: the first password is set, a
  // later one is changed.
  const bool isSet = user().userdata.have_safePW();
  set_btn_->setUsable(!isSet);
  edit_btn_->setUsable(isSet);
}

void secondPwdUI::showPage(const Node& page) {
  // Nodes are compared by address. The page has to be one of these three, or all of them end up
  // hidden.
  for (const Ref<Node>& one : {choice_obj_, Pwdset_obj_, PwdEdit_obj_}) one->setShown(one == &page);
}

void secondPwdUI::OpenSecondWindow(const Node& form) {
  // All five inputs are emptied, whichever form opens, so no password typed earlier shows up
  // again.
  for (const Ref<Input>& input : {setNew_input_, setRe_input_, editOld_input_, editNew_input_, editRe_input_}) {
    input->setText("");
  }
  showPage(form);
}

void secondPwdUI::finish(const char* success) {
  promptSuccess(success, [this] {
    Close();
    resetButtonType();
  });
}

// ---- the password

void secondPwdUI::ClickSetPWD() {
  // The button may be older than the flag. If a password exists by now, the press only corrects
  // the buttons.
  if (user().userdata.have_safePW()) resetButtonType();
  else OpenSecondWindow(*Pwdset_obj_);
}

void secondPwdUI::ClickEditPWD() {
  if (user().userdata.isPhonePwd()) alert("isPhone_msg");
  else OpenSecondWindow(*PwdEdit_obj_);
}

void secondPwdUI::ClickSetPwdSend() {
  const std::string password = setNew_input_->text(), repeat = setRe_input_->text();
  if (isLoading()) return;
  // Empty inputs are told before unequal ones: "abc" with an empty repeat gives enterPwd_msg,
  // "abc" with "abd" gives samePwd_msg.
  if (password.empty() || repeat.empty()) return alert("enterPwd_msg");
  if (password != repeat) return alert("samePwd_msg");
  setting().setSecondPWD(*this, password, loading([this](int error, const JSON&) {
    error == 0 ? finish("setPwdSuccess") : refuse(*this, error, setRefusals);
  }));
}

void secondPwdUI::ClickEditPwdSend() {
  const std::string old = editOld_input_->text(), password = editNew_input_->text(), repeat = editRe_input_->text();
  if (isLoading()) return;
  if (old.empty() || password.empty() || repeat.empty()) return alert("enterPwd_msg");
  if (password != repeat) return alert("samePwd_msg");
  setting().updateSecondPWD(*this, old, password, loading([this](int error, const JSON&) {
    error == 0 ? finish("editPwdSuccess") : refuse(*this, error, editRefusals);
  }));
}

// ---- codes by SMS

void secondPwdUI::ClickPhonePWD() {
  // The level comes first, then the bound phone, and only then the question, so a player below the
  // level isn't sent to bind a phone for nothing.
  if (user().vip() < user().vipCanSetPhonePWD) return offerStore();
  if (!user().is_verify()) return offerPhoneBinding();
  // Confirm answers true for its second button. That is the cancel button here, but the one that
  // goes on in offerStore().
  const auto answer = [this](bool cancels) {
    if (!cancels) setPhoneSend();
  };
  const TextTable& system = global().system_lan_json;
  WindowManager::Confirm(*this, texts().message("phoneCheck_msg"), system["btn_ok"], Window::Main, system["btn_cancel"],
                         Window::Usual, answer, texts().message("phoneCheck_tip"));
}

void secondPwdUI::offerPhoneBinding() {
  bindPhoneWindow().BindPhoneMsg(*this, [this](bool goes) {
    // After the binding the press is repeated from the start, so level and phone are checked again
    // and the question is still asked.
    if (goes) bindPhoneWindow().OpenBind(*this, true, [this] { ClickPhonePWD(); });
  });
}

void secondPwdUI::offerStore() {
  const auto answer = [this](bool goes) {
    if (!goes) return;
    Close();
    // The settings window may not exist. It is closed along with this one before the store opens.
    if (SharedWindow* settings = common().window("setting")) settings->Close();
    common().OpenStore();
  };
  const std::string level = common().returnVipName(user().vipCanSetPhonePWD, true);
  WindowManager::Confirm(*this, texts().format("err201_format", level), texts().button("err201Cancel_btn"),
                         Window::Usual, texts().button("err201OK_btn"), Window::Main, answer);
}

void secondPwdUI::setPhoneSend() {
  if (isLoading()) return;
  setting().setPhonePWD(*this, loading([this](int error, const JSON&) {
    error == 0 ? finish("setPhoneSuccess") : refuse(*this, error, phoneRefusals);
  }));
}
