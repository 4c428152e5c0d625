/*
 * Checks three typed passwords, sends the old and the new one to the account service, and turns
 * the answer's code into a message. The fields are emptied at each opening, and a click does
 * nothing while a request is under way. Of the answers only success closes the window.
 */
#include "profile/settings/change_password_ui.h"

#include "account/auth.h"
#include "engine/base/owned.h"
#include "engine/widgets/input.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"

void settingChangePwdUI::describe(ClassTable<settingChangePwdUI>& table) {
  table.base<WindowBase>()
      .field("old_input", &settingChangePwdUI::old_input_)
      .field("new_input", &settingChangePwdUI::new_input_)
      .field("re_input", &settingChangePwdUI::re_input_)
      .operation("clickChangePWD", &settingChangePwdUI::clickChangePWD);
}

void settingChangePwdUI::Open() {
  for (const auto& input : {old_input_, new_input_, re_input_}) input->setText("");
  WindowBase::Open();
}

void settingChangePwdUI::clickChangePWD() {
  if (isLoading()) return;
  const std::string old = old_input_->text(), wanted = new_input_->text(), repeated = re_input_->text();
  // Blank fields are reported before a mismatch, so an empty repetition gives changeEmpty_msg and
  // not changePwdNoSame_msg.
  if (old.empty() || wanted.empty() || repeated.empty()) return alert("changeEmpty_msg");
  if (wanted != repeated) return alert("changePwdNoSame_msg");
  const auto take = owned(*this, loading([this](int error, const JSON&) { answered(error); }));
  global().QOR->service<Auth>()->updatePWD(user().account, old, wanted, take);
}

void settingChangePwdUI::answered(int error) {
  constexpr int unfit = 204, wrongOldOne = 205;
  // Close is handed to the success prompt as its follow-up.
  if (error == 0) promptSuccess("changeSuccess_msg", [this] { Close(); });
  else if (error == unfit) alert("changePwdError204_msg");
  else if (error == wrongOldOne) alert("changeFail_msg");
  else global().QOR->error_callback();
}
