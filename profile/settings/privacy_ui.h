// The common window "privacyUI": two switches for what other players may not see. They show what the server has
// confirmed, and the window stays open while it is being asked.
#pragma once

#include "models/player/setting.h"
#include "shell/windows/window_base.h"

class OptionBtnUI;

class settingPrivacyUI : public WindowBase {
public:
  static void describe(ClassTable<settingPrivacyUI>& table);

  void Open() override;
  void Close() override;

private:
  using Request = void (Setting::*)(const Tracked&, bool, Setting::TakeCode);
  void install(OptionBtnUI& option, std::size_t flag, Request request);

  Ref<OptionBtnUI> loginTime_opt_, bigWinShow_opt_;
};
