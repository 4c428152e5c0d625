// The common window "security": asks for the second password, or a code by SMS, before gold leaves the player's reach.
//
//   common().OpenSecurity(owned(*this, [this](int code, const std::string& secret, std::function<void(int)> done) {
//     if (code == 0) withdraw(secret, done);   // calls `done` with the server's code, whatever that is
//   }));
//
// The handler gets 0 for each secret that is entered, and 1 once when the check ends, after a success too. Until `done`
// is called or thrown away, the check can't be closed. It tells of a wrong secret (204, 205) and asks again; any other
// failure is the handler's to tell. A player without a second password is offered to set one, and the handler gets 1.
#pragma once

#include "shell/windows/window_base.h"

class Button;
class Input;
class Label;

class SecurityUI : public WindowBase, public SecurityWindow {
public:
  static void describe(ClassTable<SecurityUI>& table);

  void OpenSecurityUI(Next next) override;
  void CloseSecurityUI() { Close(); }
  void SucceseAndCloseUI();  // without a word to the handler
  void Close() override;

  // ---- for the buttons and inputs
  void clickCheckPwd();
  void clickCheckPhone();
  void checkPwdCount();
  void checkPhoneCount();
  void clickResendSMS();

private:
  void offerSecondPassword(Next next);
  void OpenPwd();
  void OpenPhone();
  void showPage(const Node& page);
  void submit(Input& input, const char* emptyMessage, std::function<void(int code)> done);
  void askAgain(Input& input, const char* message);
  void resent(int error);

  Ref<Node> pwd_obj_, phone_obj_, wait_obj_;
  Ref<Input> pwd_input_, phone_input_;
  Ref<Button> checkPWD_btn_, checkPhone_btn_;
  Ref<Label> phoneMsg_lab_;
  Next callback_;
};
