// The common window "setting": music and sound, the ways to passwords and downloaded games, and the logout.
//
// `Install` chooses the rows by the kind of login; whoever binds an account calls it again.
#pragma once

#include "shell/windows/window_base.h"

class Grid;
class OptionBtnUI;
class UILabelSwitchLang;

class SettingUI : public WindowBase {
public:
  static void describe(ClassTable<SettingUI>& table);

  void Install() override;
  void Open() override;

  void ClickPrivacy();
  void ClickService2();
  void ClickOpenKor_vu();
  void clickLogoutBTN();

private:
  void installBindFB(bool hasAccount);
  void signOn();

  Ref<OptionBtnUI> music_btn_, effectSound_btn_, delete_btn_, secondPW_btn_, bindFB_btn_, changePWD_;
  Ref<UILabelSwitchLang> version_lsl_, nowAccount_lsl_;
  Ref<Grid> grid_;
};
