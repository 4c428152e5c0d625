// The common window "bindAccount": gives a guest or a social login an account with a password, or adds the social
// login.
//
//   bindAccountWindow().Open(*this, true, [this] { openGiftCode(); });
//   bindAccountWindow().clickFBLogin();   // needs no open window
//
// Only guests find the social login in it, and only where the operator has that. What was bound repeats the
// login from then on, after a lost connection too.
#pragma once

#include "shell/windows/window_base.h"

class Input;

class bindAccountNewUI : public WindowBase {
public:
  static void describe(ClassTable<bindAccountNewUI>& table);

  // The callback runs once something is bound, and at once for a player who has logged in with an account.
  void Open(const Tracked& owner, bool isSecondWindow, std::function<void()> callback);
  void Open() override;
  void Close() override;

  // Whether the operator lets players log in with Facebook.
  static bool allowsFacebook();

  // ---- for the buttons
  void clickGoRegister();
  void clickClearRegister();
  void clickFBLogin();
  void CloseWindow() { Close(); }

  // ---- what follows an answer
  void offerRegister();

private:
  void clickOpenRegister();
  void bindErrorCallBack(int err, const JSON& data);
  void successMsg();

  Ref<Input> regAccount_input_, regPWD_input_, regRePWD_input_;
  Ref<Node> box_, facebook_btn_;
  std::function<void()> bindOkCallback_;
};

// That of the present session.
bindAccountNewUI& bindAccountWindow();
