/*
 * Asks for the second password or an SMS code and passes what is typed to the handler in
 * callback_, which does the real request. submit() gives the handler a `done` wrapped in
 * loading(), so Close() is refused until the answer is in. The answer then asks again, closes, or
 * leaves the form as it is. callback_ is set while a check runs; Close() empties it and tells the
 * handler, SucceseAndCloseUI() empties it in silence.
 */
#include "account/screens/security_ui.h"

#include "account/screens/refusals.h"
#include "account/screens/sms_countdown.h"
#include "engine/base/owned.h"
#include "engine/text/label.h"
#include "engine/text/signs.h"
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "shell/common/common_manager.h"

namespace {

enum Told { secretEntered = 0, checkEnded = 1 };
constexpr int notSent = 103;

constexpr Refusal<SecurityUI> resendRefusals[] = {{notSent, "error103_msg", nullptr}, {0, nullptr, nullptr}};

bool isWrongSecret(int code) { return code == 204 || code == 205; }

// The look only hints at a length that fits: the button works with any.
void hintAtLength(Button& button, const Input& input, int shortest, int longest) {
  // Signs are counted, as the player sees them.
  const int length = signsIn(input.text());
  button.setState(length >= shortest && length <= longest ? Button::Normal : Button::Disabled);
}

}  // namespace

void SecurityUI::describe(ClassTable<SecurityUI>& table) {
  table.base<WindowBase>()
      .field("pwd_obj", &SecurityUI::pwd_obj_)
      .field("phone_obj", &SecurityUI::phone_obj_)
      .field("wait_obj", &SecurityUI::wait_obj_)
      .field("pwd_input", &SecurityUI::pwd_input_)
      .field("phone_input", &SecurityUI::phone_input_)
      .field("checkPWD_btn", &SecurityUI::checkPWD_btn_)
      .field("checkPhone_btn", &SecurityUI::checkPhone_btn_)
      .field("phoneMsg_lab", &SecurityUI::phoneMsg_lab_)
      .operation("clickCheckPwd", &SecurityUI::clickCheckPwd)
      .operation("clickCheckPhone", &SecurityUI::clickCheckPhone)
      .operation("checkPwdCount", &SecurityUI::checkPwdCount)
      .operation("checkPhoneCount", &SecurityUI::checkPhoneCount)
      .operation("clickResendSMS", &SecurityUI::clickResendSMS);
}

// ---- opening and closing

void SecurityUI::OpenSecurityUI(Next next) {
  // Without a second password this window stays closed, and the player gets a question instead.
  if (user().userdata.flag(USERDATA::secondPassword) == '0') return offerSecondPassword(std::move(next));
  // A check that is already running keeps its handler and its page.
  if (isShowing()) return;
  callback_ = std::move(next);
  // The wait page stands in until OpenPhone() has its answer; OpenPwd() replaces it at once.
  showPage(*wait_obj_);
  WindowBase::Open();
  user().userdata.isPhonePwd() ? OpenPhone() : OpenPwd();
}

void SecurityUI::offerSecondPassword(Next next) {
  const auto answer = [next = std::move(next)](bool sets) {
    if (sets) common().Open("secondPwdUI");
    // The handler hears the end of the check whichever button was pressed. There is no `done` with
    // this code, so it must not call one.
    next(checkEnded, "", nullptr);
  };
  WindowManager::Confirm(*this, texts().message("noSecondPwd_msg"), global().system_lan_json["btn_cancel"],
                         Window::Usual, texts().button("noSecondPwdOK_btn"), Window::Main, answer);
}

void SecurityUI::Close() {
  if (isLoading()) return;
  // Taken out before the window closes and the handler runs, so the handler is told once, even if
  // it closes the window again, and it finds the window free for a new check.
  const Next handler = std::exchange(callback_, nullptr);
  WindowBase::Close();
  if (handler) handler(checkEnded, "", nullptr);
}

void SecurityUI::SucceseAndCloseUI() {
  // Unlike Close(), this also works during a request, so a handler can end the check before it
  // calls `done`.
  callback_ = nullptr;
  WindowBase::Close();
}

// ---- the two forms

void SecurityUI::showPage(const Node& page) {
  for (const Ref<Node>& one : {pwd_obj_, phone_obj_, wait_obj_}) one->setShown(one == &page);
}

void SecurityUI::OpenPwd() {
  pwd_input_->setText("");
  // With the input just emptied, this gives the button its look for 0 signs.
  checkPwdCount();
  showPage(*pwd_obj_);
  pwd_input_->takeFocus();
}

void SecurityUI::OpenPhone() {
  const USERDATA& profile = user().userdata;
  phoneMsg_lab_->setText(texts().format("phone_format", profile.bind_phone));
  phone_input_->setText("");
  checkPhoneCount();
  // SendSms() is given no number here, so the bound phone has to be set first.
  setting().InitPhoneData(profile.bind_code, profile.bind_phone);
  setting().SendSms(*this, false, global().Language, loading([this](int error, const JSON&) {
    // Only this code ends the check. After other answers the form is shown, and a code can be
    // asked for again there.
    if (error == notSent) return alert("error103_msg", [this] { Close(); });
    showPage(*phone_obj_);
    phone_input_->takeFocus();
  }));
}

// The look is Disabled at 5 signs, Normal from 6 to 12, and Disabled again at 13.
void SecurityUI::checkPwdCount() { hintAtLength(*checkPWD_btn_, *pwd_input_, 6, 12); }
void SecurityUI::checkPhoneCount() { hintAtLength(*checkPhone_btn_, *phone_input_, 4, 4); }

// ---- the secret

void SecurityUI::clickCheckPwd() {
  submit(*pwd_input_, "pwd_msg00", [this](int code) {
    // Only a wrong password keeps the form open; the other codes close it, a success among them.
    isWrongSecret(code) ? askAgain(*pwd_input_, "pwd_msg01") : Close();
  });
}

void SecurityUI::clickCheckPhone() {
  submit(*phone_input_, "phone_msg00", [this](int code) {
    // Codes other than 0, 204 and 205 change nothing here, so the form stays open for another try.
    if (code == 0) Close();
    else if (isWrongSecret(code)) askAgain(*phone_input_, "phone_msg01");
  });
}

void SecurityUI::submit(Input& input, const char* emptyMessage, std::function<void(int)> done) {
  // Nothing is sent while an answer is awaited, after the check has ended, or under a message that
  // is still open.
  if (isLoading() || !callback_ || WindowManager::count() > 0) return;
  if (input.text().empty()) return askAgain(input, emptyMessage);
  // The call goes through a copy, since SucceseAndCloseUI() empties callback_ and would destroy
  // the function while it runs.
  const Next handler = callback_;  // it may end the check
  handler(secretEntered, input.text(), loading(owned(*this, std::move(done))));
}

void SecurityUI::askAgain(Input& input, const char* message) {
  alert(message, [this, &input] {
    // The window may be gone by the time the message has been read.
    if (isShowing()) input.takeFocus();
  });
}

// ---- another code

void SecurityUI::clickResendSMS() {
  // The countdown is told first, so a press during the wait gets an explanation and sends nothing.
  if (const int seconds = SmsCountdown::secondsLeft(); seconds > 0) {
    WindowManager::Alert(texts().format("phoneCountdown_format", seconds));
  } else if (!isLoading()) {
    setting().SendSms(*this, false, global().Language, loading([this](int error, const JSON&) { resent(error); }));
  }
}

void SecurityUI::resent(int error) {
  // A success and a press that came too early share this text and differ in the kind of message.
  // The limit is told in minutes, rounded up: 61 seconds are 2 minutes.
  const std::string sent = texts().format("resendMsg_format", SmsCountdown::sendsLeft());
  if (error == 0) WindowManager::Prompt(sent);
  else if (error == Setting::tooEarly) WindowManager::Alert(sent);
  else if (error == tooOften) WindowManager::Alert(texts().format("resendFailMsg_format", SmsCountdown::minutesLeft()));
  else refuse(*this, error, resendRefusals);
}
