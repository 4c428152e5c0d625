/*
 * Ties two switches to flags in the player's data and to the requests that change them. Opening
 * reads the flags anew, and a flip sends its request.
 */
#include "profile/settings/privacy_ui.h"

#include "models/player/user.h"
#include "shell/widgets/option_btn_ui.h"

void settingPrivacyUI::describe(ClassTable<settingPrivacyUI>& table) {
  table.base<WindowBase>()
      .field("loginTime_opt", &settingPrivacyUI::loginTime_opt_)
      .field("bigWinShow_opt", &settingPrivacyUI::bigWinShow_opt_);
}

void settingPrivacyUI::Open() {
  install(*loginTime_opt_, USERDATA::hidesLoginTime, &Setting::setPrivacyLoginTime);
  install(*bigWinShow_opt_, USERDATA::replayNickname, &Setting::setPrivacyBigWinShow);
  WindowBase::Open();
}

void settingPrivacyUI::Close() {
  if (!isLoading()) WindowBase::Close();
}

void settingPrivacyUI::install(OptionBtnUI& option, std::size_t flag, Request request) {
  const auto click = [this, flag, request](int value, const OptionBtnUI::Done& done) {
    // The answer's code is not looked at: the switch is set from the flag as it stands now,
    // whether the request succeeded or not.
    const auto answer = [flag, done](int) { done(user().userdata.flag(flag) != '0' ? 1 : 0); };
    // The value is the one just clicked, so 1 - value puts the switch back: a click to 1 gives 0
    // again.
    if (isLoading()) return done(1 - value);
    (setting().*request)(*this, value == 1, loading(answer));
  };
  option.InstallBtn(OptionBtnUI::BTNTYPE::BOOL, user().userdata.hasFlag(flag), true,
                    {texts().button("on"), texts().button("off")}, click);
}
