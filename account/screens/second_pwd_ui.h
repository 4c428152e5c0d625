// The common window "secondPwdUI": sets or changes the second password, or puts codes by SMS in its place.
//
//   common().Open("secondPwdUI");
//
// It offers the three; a form takes the place of that choice while a password is typed. The server judges them.
// Without a bound phone the player is offered to bind one before the codes.
#pragma once

#include "shell/windows/window_base.h"

class Button;
class Input;

class secondPwdUI : public WindowBase {
public:
  static void describe(ClassTable<secondPwdUI>& table);

  void OpenWindow() { Open(); }
  void CloseWindow() { Close(); }
  void Open() override;
  void back() override;

  // ---- for the buttons
  void ClickSetPWD();
  void ClickEditPWD();
  void ClickPhonePWD();
  void ClosePwdWindow() { showPage(*choice_obj_); }
  void ClickSetPwdSend();
  void ClickEditPwdSend();

private:
  void resetButtonType();
  void showPage(const Node& page);
  void OpenSecondWindow(const Node& form);
  void offerStore();
  void offerPhoneBinding();
  void setPhoneSend();
  void finish(const char* success);

  Ref<Node> choice_obj_, Pwdset_obj_, PwdEdit_obj_;
  Ref<Button> set_btn_, edit_btn_;
  Ref<Input> setNew_input_, setRe_input_, editOld_input_, editNew_input_, editRe_input_;
};
