// The common window "changePwdUI": changes the password of an account.
#pragma once

#include "shell/windows/window_base.h"

class Input;

class settingChangePwdUI : public WindowBase {
public:
  static void describe(ClassTable<settingChangePwdUI>& table);

  void Open() override;
  void clickChangePWD();

private:
  void answered(int error);

  Ref<Input> old_input_, new_input_, re_input_;
};
