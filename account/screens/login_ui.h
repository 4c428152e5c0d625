// The panels of the scene "Auth" on which a player logs in: the choice of logins, the account, and registration.
//
// A press opens the wait window and sends one login; until it has failed, the buttons are off. What repeats the login
// at the next start is remembered. A silent login shows no window; if it fails, the player finds the choice of logins.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/motion/tweens.h"
#include "session/facade/services.h"
#include "shell/root/text_table.h"

class AuthUI;
class Button;
class Input;
class noAccountUI;

class LoginUI : public Component {
public:
  using LOGINTYPE = UserService::LOGINTYPE;
  static void describe(ClassTable<LoginUI>& table);

  void Install(AuthUI& authUI);

  void OpenFirstLoginUI();
  void OpenReLoginUI();
  void closePanels();

  // ---- for the buttons
  void ClickLoginSuper();  // as a guest
  void ClickLoginAnother();
  void CloseLoginAnother();
  void ClickLoginBtn();    // with the account that was typed in
  void ClickLoginFacebook();
  void OpenRegisterUI();
  void ClickCloseRegisterBtn();
  void ClickCleanRegisterData();
  void CheckPWDSame();
  void ClickPaste();
  void ClickRegister();
  void ClickContract();

private:
  // What a login is sent with, and remembered by.
  struct Login {
    LOGINTYPE type;
    std::string account, password;  // of an account; a social login has its id as the account
    bool fromRelogin = false;
  };

  void start(const Login& login);
  void send(const Login& login);
  void finish(const Login& login, int err, const JSON& data);
  void remember(const Login& login, const JSON& data);
  void LoginCallBack(const Login& login, int err);
  void registered(const Login& login, int err);
  void setFirstLoginBtnsColiderEnabled(bool open);
  void open(const Ref<Node>& panel);

  Ref<AuthUI> authUI_;
  Ref<noAccountUI> noAccUI_;
  Ref<Node> firstlogin_, login_ui_, register_ui_, contract_obj_, pwdReCheck_spr_, register_agency_trans_;
  Ref<Node> haveFindAccount_obj_, noFindAccount_obj_;  // the ways to help, with and without phones
  Ref<Input> login_account_input_, login_pw_input_;
  Ref<Input> register_agency_input_, register_account_input_, register_pw_input_, register_repw_input_;
  Ref<Button> register_btn_, paste_btn_;
  Ref<TweenScale> logo_tween_;  // greets with the first panel
  std::vector<Ref<Node>> loginBtn_objs_;
  std::vector<std::string> loginBtn_keys_;
  std::vector<Ref<Button>> firstLogin_cols_;

  TextTable texts_;
  bool isBusy_ = false;          // with a login or a registration
  std::function<void()> close_;  // of the wait window
};
