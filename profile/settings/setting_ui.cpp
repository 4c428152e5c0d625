/*
 * Ties the rows of the settings window to what they do: the switches write a setting at once, and
 * the action rows open other common windows. Open shows the window, lets Install choose and lay
 * out the rows, and then sizes the box by the grid. The login type decides about the rows for the
 * password and for Facebook. Signing on to the website and logging out both ask the player first.
 */
#include "profile/settings/setting_ui.h"

#include "account/login_memory.h"
#include "account/screens/bind_account_ui.h"
#include "engine/widgets/grid.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "profile/names.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "session/web/website.h"
#include "shell/common/common_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/label_switch_lang.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/widgets/option_btn_ui.h"
#include "shell/windows/window_manager.h"
#include "social/service_info_ui.h"

namespace {

using Done = OptionBtnUI::Done;

const JSON& appIntroduce() { return global().config.appIntroduce_json; }

// The callback keeps the bare pointer, so the name must outlive the button; the callers here pass
// literals. An action has no state of its own, hence the 0.
OptionBtnUI::Callback opens(const char* window) {
  return [window](int, const Done& done) {
    common().Open(window);
    done(0);
  };
}

OptionBtnUI::Callback switches(void (*set)(bool), bool (*get)()) {
  return [set, get](int value, const Done& done) {
    set(value == 1);
    // Reports what the getter reads after the write, not the clicked value, so the switch follows
    // the setting.
    done(get() ? 1 : 0);
  };
}

// The button's parent node is the row, so whatever else lies in it is shown or hidden too.
void showRow(const OptionBtnUI& option, bool isShown) { option.node().parent()->setShown(isShown); }

void leaveForTheLogin() {
  // Read before logOut, so that the value does not depend on what the logout does to the user's
  // data. The gate gets the key with 1, or an empty JSON.
  const bool skipsGameCheck = user().userdata.disableOpenAllGameCheck();
  LoginMemory::logOut();
  global().uiGoToGate(skipsGameCheck ? JSON{{"disableOpenAllGameCheck", 1}} : JSON());
}

}  // namespace

void SettingUI::describe(ClassTable<SettingUI>& table) {
  table.base<WindowBase>()
      .field("music_btn", &SettingUI::music_btn_)
      .field("effectSound_btn", &SettingUI::effectSound_btn_)
      .field("delete_btn", &SettingUI::delete_btn_)
      .field("secondPW_btn", &SettingUI::secondPW_btn_)
      .field("bindFB_btn", &SettingUI::bindFB_btn_)
      .field("changePWD", &SettingUI::changePWD_)
      .field("version_lsl", &SettingUI::version_lsl_)
      .field("nowAccount_lsl", &SettingUI::nowAccount_lsl_)
      .field("grid", &SettingUI::grid_)
      .operation("ClickPrivacy", &SettingUI::ClickPrivacy)
      .operation("ClickService2", &SettingUI::ClickService2)
      .operation("ClickOpenKor_vu", &SettingUI::ClickOpenKor_vu)
      .operation("clickLogoutBTN", &SettingUI::clickLogoutBTN);
}

void SettingUI::Install() {
  using enum OptionBtnUI::BTNTYPE;
  const std::vector<std::string> onOff{texts().button("on"), texts().button("off")};
  music_btn_->InstallBtn(BOOL, Setting::bgm(), true, onOff, switches(Setting::setBgm, Setting::bgm));
  effectSound_btn_->InstallBtn(BOOL, Setting::se(), true, onOff, switches(Setting::setSe, Setting::se));
  const bool inLobby = global().navigation.state == NOWSTATE::LOBBY;
  delete_btn_->InstallBtn(ACTION, false, inLobby, {texts().button("manage")}, opens("delSlotUI"));
  secondPW_btn_->InstallBtn(ACTION, false, true, {texts().button("set")}, opens("secondPwdUI"));
  changePWD_->InstallBtn(ACTION, false, true, {texts().button("change")}, opens("changePwdUI"));

  // This one test governs two rows: with another login type both the password row and the Facebook
  // row are hidden.
  const bool hasAccount = user().login_type == User::LOGINTYPE::QOR;
  showRow(*changePWD_, hasAccount);
  installBindFB(hasAccount);
  // Comes after both calls that show or hide rows, because Open takes the box's height from the
  // size of the grid.
  grid_->layOut();
  version_lsl_->Init(global().tool.GetConfig("app")["version"].str());
  nowAccount_lsl_->Init(accountName());
}

void SettingUI::installBindFB(bool hasAccount) {
  showRow(*bindFB_btn_, hasAccount && bindAccountNewUI::allowsFacebook());
  // With an fbid there is nothing left to link, so the button gets a text in place of the action.
  if (!user().userdata.fbid.empty()) return bindFB_btn_->InstallBtn(texts().message("bindedFB_msg"), {});
  const auto clickBindFB = [](int, const Done& done) {
    bindAccountWindow().clickFBLogin();
    done(0);
  };
  bindFB_btn_->InstallBtn(OptionBtnUI::BTNTYPE::ACTION, false, true, {texts().button("link")}, clickBindFB);
}

// The box is as high as its rows need.
void SettingUI::Open() {
  constexpr float aroundTheRows = 232;
  WindowBase::Open();
  Install();
  Node& box = *grid_->node().parent();
  // Only the height changes: a grid 500 high gives a box of 732. This must follow Install, which
  // lays out the grid.
  box.setSize({box.size().x, grid_->node().size().y + aroundTheRows});
}

void SettingUI::ClickPrivacy() { common().Open("privacyUI"); }

void SettingUI::ClickService2() {
  const std::string content = global().QOR->webserver->publicType()
                                  ? texts().format("serviceInfo_msg", appIntroduce()["serviceInfoName"].str())
                                  : texts().message("byeServiceInfo_msg");
  ServiceInfoUI::show(texts().message("title"), content);
}

void SettingUI::ClickOpenKor_vu() {
  WindowManager::Confirm(*this, texts().format("openKorvu_msg", appIntroduce()["memberName"].str()), [this](bool ok) {
    // A request may have begun by the time the player answers; then no second one is sent.
    if (ok && !isLoading()) signOn();
  });
}

void SettingUI::signOn() {
  constexpr int playsElsewhere = 219;
  const auto open = [](int error, const JSON& data) {
    if (error == 0) global().openWebAddress(data["url"].str());
    // Negative codes and 219 go to the common handler, while 0 has opened the address above.
    if (error < 0 || error == playsElsewhere) common().getSingleSignOnErrorEvent(error);
  };
  global().QOR->webserver->getSingleSignOn(*this, global().platform, WebServerResourceURL::official, 0, loading(open));
}

void SettingUI::clickLogoutBTN() {
  // True stands for the second button. Here that is the one for staying, whereas in the question
  // about deleting a game it is the one that deletes.
  const auto answer = [this](bool stay) {
    if (stay) return;
    Close();  // a machine's question about keeping it lies below this window
    // The way to the login is handed over and not called here, so Logout decides when it is taken.
    setting().Logout(leaveForTheLogin);
  };
  WindowManager::Confirm(*this, texts().message("logoutCheck_msg"), texts().button("logoutOK_btn"), Window::Leave,
                         texts().button("logouCancel_btn"), Window::Usual, answer);
}
