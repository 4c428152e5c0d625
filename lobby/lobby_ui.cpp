/*
 * Greets the player by nickname, shows the counts of mail and messages, and offers the ways out.
 * Prepare loads the texts first, since the greeting and the logout question are both taken from
 * them, and ends with a first refresh that fills the counts when the server answers.
 */
#include "lobby/lobby_ui.h"

#include "account/login_memory.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "shell/media/avatar_view.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/window_manager.h"

void LobbyUI::describe(ClassTable<LobbyUI>& table) {
  table.base<SceneRoot>()
      .field("avatar", &LobbyUI::avatar_)
      .field("greeting_lab", &LobbyUI::greeting_lab_)
      .field("mail_lab", &LobbyUI::mail_lab_)
      .field("chat_lab", &LobbyUI::chat_lab_)
      .field("refresh_btn", &LobbyUI::refresh_btn_)
      .operation("refresh", &LobbyUI::refresh)
      .operation("logout", &LobbyUI::logout)
      .operation("quit", &LobbyUI::quit);
}

Routine LobbyUI::Prepare(std::string, JSON) {
  texts_ = global().tool.texts("lobby", "Lobby");
  const auto leave = [](const Navigation::Leave& answer) { global().exitQOR(answer); };
  global().navigation.SetNowPosition(NOWSTATE::LOBBY, leave, leave, true);
  avatar_->setPlayer(global().QOR->user->gid);
  global().InstallCommon();
  greeting_lab_->setText(texts_.format("greeting_format", global().QOR->user->userdata.nickname));
  refresh();
  global().setLoadingValue(1);
  // Nothing is awaited here; this statement is what makes the function a coroutine.
  co_return;
}

void LobbyUI::refresh() {
  // Off until the answer comes, so that the button can't send a second request meanwhile.
  refresh_btn_->setUsable(false);
  global().QOR->Request(*this, Protocol::Request::getRemind, nullptr, [this](int error, const JSON& data) {
    // Comes before the error test, or a failed request would leave the button off for good. On an
    // error the labels keep their earlier texts.
    refresh_btn_->setUsable(true);
    if (error != 0) return;
    mail_lab_->setText(data["mail"].str());
    chat_lab_->setText(data["chat"].str());
  });
}

void LobbyUI::logout() {
  // Read before the login is forgotten and copied into the answer, which runs later.
  const bool skipsGameCheck = global().QOR->user->userdata.disableOpenAllGameCheck();
  const auto answer = [skipsGameCheck](bool stay) {
    // True means that the player stays, so the logout runs on false.
    if (stay) return;
    LoginMemory::logOut();
    global().uiGoToGate(skipsGameCheck ? JSON{{"disableOpenAllGameCheck", 1}} : JSON());
  };
  WindowManager::Confirm(*this, texts_.message("logoutCheck_msg"), texts_.button("logoutOK_btn"), 0,
                         texts_.button("logouCancel_btn"), 3, answer);
}

void LobbyUI::quit() { global().exitQOR(); }
