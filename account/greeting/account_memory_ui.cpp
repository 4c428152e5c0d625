/*
 * Shows a player the credentials of his account on a card, in one of three rows chosen by how he
 * logged in. OpenAccountView keeps the greeting's continuation and then either fills and opens the
 * card or closes at once. A rookie mark on the user decides between the two; back() sets it, while
 * taking a picture does not.
 */
#include "account/greeting/account_memory_ui.h"

#include "account/auth.h"
#include "account/login_memory.h"
#include "engine/text/label.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/services/gallery_lib.h"
#include "shell/windows/window_manager.h"

namespace {

constexpr int sawTheCardStep = 14;

}  // namespace

void accountMemoryUI::describe(ClassTable<accountMemoryUI>& table) {
  table.base<WindowBase>()
      .field("account_obj", &accountMemoryUI::account_obj_)
      .field("fb_obj", &accountMemoryUI::fb_obj_)
      .field("fast_obj", &accountMemoryUI::fast_obj_)
      .field("title_lab", &accountMemoryUI::title_lab_)
      .field("note_lab", &accountMemoryUI::note_lab_)
      .field("account_lab", &accountMemoryUI::account_lab_)
      .field("pw_lab", &accountMemoryUI::pw_lab_)
      .field("fb_lab", &accountMemoryUI::fb_lab_)
      .field("superAcc_lab", &accountMemoryUI::superAcc_lab_)
      .operation("DoShot", &accountMemoryUI::DoShot);
}

void accountMemoryUI::OpenAccountView(Next next) {
  // Must come before the check, because Close() runs the kept continuation. The other way round,
  // the greeting would stop here for a player who has the mark.
  keep(std::move(next));
  if (user().checkRookie(sawTheCardStep)) return Close();
  // Without an app name in the configuration, a title that needs none is used.
  const JSON::Value& app = global().config.appIntroduce_json["appName"];
  title_lab_->setText(app.exist() ? texts().format("title_format", app.str()) : texts().message("title"));
  fill();
  Open();
}

void accountMemoryUI::fill() {
  const Auth& login = *global().QOR->service<Auth>();
  // Account and password from the server's answer win over the login type, but only as a pair. A
  // guest whose login answer contained both sees the account row, not his guest code.
  const bool wasTold = !login.account().empty() && !login.pwd().empty();
  if (wasTold || user().login_type == User::LOGINTYPE::QOR) {
    account_lab_->setText(wasTold ? login.account() : LoginMemory::account());
    pw_lab_->setText(wasTold ? login.pwd() : LoginMemory::password());
    showRow(*account_obj_);
  } else if (user().login_type == User::LOGINTYPE::FB) {
    fb_lab_->setText(LoginMemory::fbid());
    showRow(*fb_obj_);
  } else {
    superAcc_lab_->setText(LoginMemory::guestCode());
    showRow(*fast_obj_);
  }
}

void accountMemoryUI::showRow(const Node& row) {
  // Comparing addresses leaves exactly one row visible, whichever was shown before. `row` must be
  // one of these three nodes, or all of them would be hidden.
  for (const Ref<Node>& one : {account_obj_, fb_obj_, fast_obj_}) one->setShown(one == &row);
  note_lab_->setText(texts().message(account_obj_ == &row ? "account_note" : "other_note"));
}

void accountMemoryUI::back() {
  // Set before Close(), which already lets the greeting go on.
  user().setRookie(sawTheCardStep);
  Close();
}

void accountMemoryUI::DoShot() {
  GalleryLib::SaveScreenShot(global().QOR->timestamp(), [this](bool saved) {
    WindowManager::Prompt(texts().message(saved ? "saved_msg" : "notSaved_msg"), true);
  });
}
