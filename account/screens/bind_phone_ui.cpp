/*
 * Takes a phone number, has a code sent to it and binds the number with that code. OpenBind picks
 * the panel for the number or, if `setting()` still has a pending number, the one for the code.
 * Both the first message and a repeated one go through sendSMS and smsAnswered, which differ for
 * the two in the function that takes the sends left. clickBind sends the code, and bound() then
 * updates the other windows, runs the opener's action and closes.
 */
#include "account/screens/bind_phone_ui.h"

#include "account/screens/phone_entry.h"
#include "account/screens/refusals.h"
#include "account/screens/sms_countdown.h"
#include "engine/base/owned.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/common/store_window.h"
#include "shell/root/screens.h"
#include "shell/widgets/choose_object_ui.h"

namespace {

constexpr int boundPhoneStep = 5;

// A refused number is forgotten and asked for again; 103 leaves the panel and the pending number
// alone.
constexpr Refusal<BindPhoneUI> smsRefusals[] = {
    {103, "error103_msg", nullptr},
    {Setting::numberRefused, "error208_msg", &BindPhoneUI::forgetNumber},
    {0, nullptr, nullptr},
};

// After 205 the player can type another code. 207 closes the window and so drops the action; 211
// goes back to the number. Since refuse is called with errors other than 0, the last row is for
// codes that the others don't name: those end the session.
constexpr Refusal<BindPhoneUI> bindRefusals[] = {
    {205, "error205_msg", nullptr},
    {207, "error207_msg", &BindPhoneUI::CloseBind},
    {211, "error211_msg", &BindPhoneUI::OpenPhone},
    {0, nullptr, &BindPhoneUI::endSession},
};

bool isInALobby() {
  using enum User::USERSTATE;
  const User::USERSTATE state = user().getUserState();
  return state == LOBBY || state == SLOT_LOBBY || state == OTHER_LOBBY;
}

}  // namespace

BindPhoneUI& bindPhoneWindow() { return *common().window<BindPhoneUI>("bindPhone"); }

void BindPhoneUI::describe(ClassTable<BindPhoneUI>& table) {
  table.base<WindowBase>()
      .field("phone_obj", &BindPhoneUI::phone_obj_)
      .field("code_obj", &BindPhoneUI::code_obj_)
      .field("entry", &BindPhoneUI::entry_)
      .field("code_input", &BindPhoneUI::code_input_)
      .field("phoneMsg_lab", &BindPhoneUI::phoneMsg_lab_)
      .field("reward_lab", &BindPhoneUI::reward_lab_)
      .field("bind_btn", &BindPhoneUI::bind_btn_)
      .operation("clickPlace", &BindPhoneUI::clickPlace)
      .operation("clickNextStep", &BindPhoneUI::clickNextStep)
      .operation("clickEditPhone", &BindPhoneUI::clickEditPhone)
      .operation("clickResend", &BindPhoneUI::clickResend)
      .operation("clickBind", &BindPhoneUI::clickBind)
      .operation("checkCodeInput", &BindPhoneUI::checkCodeInput);
}

// ---- opening and closing

void BindPhoneUI::Install() { checkCodeInput(); }

void BindPhoneUI::BindPhoneMsg(const Tracked& owner, std::function<void(bool)> next) {
  // The second button gives true, so cancelling arrives at `next` as false.
  WindowManager::Confirm(owner, texts().message("noBindPhone"), global().system_lan_json["btn_cancel"], Window::Usual,
                         texts().button("noBindPhoneGo_btn"), Window::Main, std::move(next));
}

void BindPhoneUI::Open() { OpenBind(*this, top() != nullptr); }

void BindPhoneUI::OpenBind(const Tracked& owner, bool isSecondWindow, std::function<void()> bindSuccessAction) {
  const auto action = owned(owner, std::move(bindSuccessAction));
  // Comes before the test for a bound phone: outside a lobby even a player who has one gets this
  // message, and the action doesn't run.
  if (!isInALobby()) return alert("isInMac_msg");
  if (user().is_verify()) {
    // The window stays shut on this path, so the action travels in the closure and not in
    // bindSuccessCallback_. It runs once the message is dismissed.
    return alert("bindedSuccess_msg", [action] {
      user().setRookie(boundPhoneStep);
      action();
    });
  }
  bindSuccessCallback_ = action;
  const double reward = setting().getBindGold();
  // Without a reward the label is emptied, which also removes a sum from an earlier opening.
  reward_lab_->setText(reward > 0 ? texts().format("reward_format", reward) : "");
  // The panel is chosen before the window opens, so the one of the last visit doesn't show first.
  setting().isBinding() ? OpenCode() : OpenPhone();
  WindowBase::Open();
  setMask(isSecondWindow);
}

void BindPhoneUI::Close() {
  // Closing without success means that the action must not run later.
  bindSuccessCallback_ = nullptr;
  WindowBase::Close();
}

// ---- the number

void BindPhoneUI::OpenPhone() {
  code_obj_->hide();
  entry_->clear();
  phone_obj_->show();
}

void BindPhoneUI::forgetNumber() {
  // Without this the next opening would go to the code of a number that the player has given up.
  setting().ClearPhoneData();
  OpenPhone();
}

void BindPhoneUI::clickPlace() { entry_->chooseCountry(chooseWindow()); }

void BindPhoneUI::clickNextStep() {
  // The sends left don't matter here: the code panel opens after a message was sent, and also
  // after the notice that it is too early or too often.
  sendSMS(entry_->code(), entry_->number(), [this](int) { OpenCode(); });
}

// Checks the input, makes the number the pending one and asks for the message. `next` is called
// with the sends left, or isn't called at all if the input or the server's answer is refused.
void BindPhoneUI::sendSMS(const std::string& code, const std::string& number, TakeSendsLeft next) {
  if (isLoading()) return;
  if (code.empty()) return alert("stateEmpty_msg");
  if (!PhoneEntry::checkPlaceEnable(code)) return alert("placeDisable_msg");
  if (number.empty()) return alert("phoneEmpty_msg");
  // After the checks, so that a wrong entry doesn't replace the pending number; before SendSms,
  // which isn't given a number and depends on the stored one.
  setting().InitPhoneData(code, number);
  const auto answer = [this, next = std::move(next)](int error, const JSON&) { smsAnswered(error, next); };
  setting().SendSms(*this, true, global().Language, loading(answer));
}

void BindPhoneUI::smsAnswered(int error, const TakeSendsLeft& next) {
  const auto goOnAfter = [&](const std::string& message, int sendsLeft) {
    // The message is dismissed after this method has returned, so bind_front copies `next` and the
    // count. For tooEarly with 2 sends left, the player reads the seconds to wait and then `next`
    // gets 2.
    WindowManager::Alert(*this, message, std::bind_front(next, sendsLeft));
  };
  switch (error) {
    case 0: return next(SmsCountdown::sendsLeft());
    case tooOften: return goOnAfter(texts().format("resendFailMsg_format", SmsCountdown::minutesLeft()), -1);
    case Setting::tooEarly:
      return goOnAfter(texts().format("resendCount_format", SmsCountdown::secondsLeft()), SmsCountdown::sendsLeft());
    // `next` is dropped here, so clickNextStep doesn't reach the code panel.
    default: return refuse(*this, error, smsRefusals);
  }
}

// ---- the code

void BindPhoneUI::OpenCode() {
  phone_obj_->hide();
  // Country code "886" and number "912345678" give "+886 912345678".
  const std::string number = formatText("+{0} {1}", setting().bindCode, setting().bindPhone);
  phoneMsg_lab_->setText(texts().format("phoneMsg_format", number));
  code_input_->setText("");
  // The input has just been emptied, so the bind button has to be locked again.
  checkCodeInput();
  code_obj_->show();
}

void BindPhoneUI::checkCodeInput() { bind_btn_->setUsable(!code_input_->text().empty()); }

void BindPhoneUI::clickEditPhone() {
  // While an answer is awaited the pending number has to stay, since the answer belongs to it.
  if (!isLoading()) forgetNumber();
}

void BindPhoneUI::clickResend() {
  sendSMS(setting().bindCode, setting().bindPhone, [this](int sendsLeft) {
    // With -1 the player has already read that no more are sent. 0 is still announced: that
    // message went out and was the last.
    if (sendsLeft >= 0) WindowManager::Prompt(texts().format("resendMsg_format", sendsLeft), true);
  });
}

void BindPhoneUI::clickBind() {
  if (isLoading()) return;
  if (code_input_->text().empty()) return alert("codeEmpty_msg");
  setting().accountBindPhone(*this, code_input_->text(), loading([this](int error, const JSON&) {
    if (error != 0) return refuse(*this, error, bindRefusals);
    // The other windows and the action wait until the player has dismissed the message.
    alert("bindSuccess_msg", [this] { bound(); });
  }));
}

void BindPhoneUI::bound() {
  // The settings, the reminder and the store may each be absent, so each is tested before it is
  // used.
  if (SharedWindow* settings = common().window("setting")) settings->Install();
  if (SharedWindow* reminder = common().window("bindTipUI")) reminder->Close();
  if (auto* store = common().window<StoreWindow>("store")) {
    // Asked before setRookie below changes the player's steps.
    if (!user().checkRookie(User::allStoresStep)) store->checkStoreRule(false);
    store->resetStoreState();
  }
  user().setRookie(boundPhoneStep);
  topBar()->refreshMoney();
  // The member is emptied before the action runs, so the action can't run twice. The window is
  // still open at that moment; Close follows.
  if (const auto action = std::exchange(bindSuccessCallback_, nullptr)) action();
  Close();
}

void BindPhoneUI::endSession() { global().QOR->error_callback(); }
