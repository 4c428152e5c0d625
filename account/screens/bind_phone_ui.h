// The common window "bindPhone": ties a phone number to the player, proved by a code that comes by SMS.
//
//   bindPhoneWindow().OpenBind(*this, true, [this] { refresh(); });
//   bindPhoneWindow().BindPhoneMsg(*this, [](bool goes) { if (goes) bindPhoneWindow().Open(); });
//
// It asks for the number and then for the code. The pending number lives in `Setting`, so a player who closes the
// window comes back to its code. Inside a machine or a game it does not open, and says so.
#pragma once

#include "shell/windows/window_base.h"

class Button;
class Input;
class Label;
class PhoneEntry;

class BindPhoneUI : public WindowBase {
public:
  static void describe(ClassTable<BindPhoneUI>& table);

  // Says that this needs a phone, and tells whether the player wants to bind one now. It opens nothing.
  void BindPhoneMsg(const Tracked& owner, std::function<void(bool goes)> next);
  // The action runs once the phone is bound, also if it was so before; it is dropped when the window closes without.
  void OpenBind(const Tracked& owner, bool isSecondWindow, std::function<void()> bindSuccessAction = {});
  void CloseBind() { Close(); }

  void Install() override;
  void Open() override;
  void Close() override;

  // ---- for the buttons
  void clickPlace();
  void clickNextStep();
  void clickEditPhone();
  void clickResend();
  void clickBind();
  void checkCodeInput();

  // ---- what follows an answer
  void OpenPhone();
  void OpenCode();
  void forgetNumber();
  void endSession();

private:
  using TakeSendsLeft = std::function<void(int)>;  // -1: the server sends no more for now
  void sendSMS(const std::string& code, const std::string& number, TakeSendsLeft next);
  void smsAnswered(int error, const TakeSendsLeft& next);
  void bound();

  Ref<Node> phone_obj_, code_obj_;
  Ref<PhoneEntry> entry_;
  Ref<Input> code_input_;
  Ref<Label> phoneMsg_lab_, reward_lab_;
  Ref<Button> bind_btn_;
  std::function<void()> bindSuccessCallback_;
};

// That of the present session.
BindPhoneUI& bindPhoneWindow();
