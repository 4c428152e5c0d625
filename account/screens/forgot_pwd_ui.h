// A window of the scene "Auth": has the password of an account sent to the phone that is bound to it.
#pragma once

#include "shell/windows/window_base.h"

class Input;

class ForgotPwdUI : public WindowBase {
public:
  static void describe(ClassTable<ForgotPwdUI>& table);

  // "886_0912345678" gives "(886) 0912***678". A shorter number is hidden whole; a text without "_" stays as it is.
  static std::string masked(const std::string& tel);

  void openForget();  // with the account that stands in the login panel
  void clickSendPWD();
  void clickService();

private:
  void forgetPWD(const std::string& account);
  void offerService(const char* reason);

  Ref<Input> account_input_, login_account_input_;
};
