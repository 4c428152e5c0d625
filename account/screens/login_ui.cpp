/*
 * Shows the panels for the first login, the account login and the registration, and carries out
 * the logins. A guest, account or Facebook login, clicked or repeated, runs through start, send
 * and finish; success goes to AuthUI::StartLogin, refusal to LoginCallBack, which follows the
 * table of reactions. A registration has its own request and then logs in like a click on the
 * login button. isBusy_ is shared by logins and registration, so one of them runs at a time.
 * Install has to come first: it sets authUI_ and the texts.
 */
#include "account/screens/login_ui.h"

#include "account/auth.h"
#include "account/login_memory.h"
#include "account/screens/find_account_ui.h"
#include "account/screens/no_account.h"
#include "account/startup/auth_ui.h"
#include "engine/base/owned.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/text/signs.h"
#include "engine/widgets/button.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/input.h"
#include "session/facade/qor.h"
#include "session/socket/network.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/services/agency_manager.h"
#include "shell/services/facebook_lib.h"
#include "shell/windows/reaction_table.h"
#include "shell/windows/window_manager.h"

namespace {

constexpr double loginDelayTime = 0.2;  // between the wait window and the login
constexpr float agency_scale[] = {0, 1};  // of the agency's row: when the channel fixes the agency, and otherwise

enum class Then {
  Stay,           // with what was typed
  NoAccount,      // offers to make it
  WrongPassword,  // which is forgotten
  Register,
  EndSession,     // with the general message
};

// Rows without a message are handled wholly by their reaction. The last row takes the codes that
// no other row names: -1, for example, reaches EndSession through it.
constexpr Reaction<Then> reactions[] = {
    {101, "err_101", Then::Stay},
    {102, "err_102", Then::Stay},
    {201, "loginMsg_009", Then::Stay},
    {202, nullptr, Then::NoAccount},
    {204, "loginMsg_002", Then::Stay},
    {205, "loginMsg_011", Then::Stay},
    {206, "loginMsg_013", Then::Stay},
    {207, "loginMsg_014", Then::Stay},
    {210, "loginMsg_015", Then::WrongPassword},
    {211, nullptr, Then::Register},
    {0, nullptr, Then::EndSession},
};

}  // namespace

void LoginUI::describe(ClassTable<LoginUI>& table) {
  table.field("noAccUI", &LoginUI::noAccUI_)
      .field("firstlogin", &LoginUI::firstlogin_)
      .field("login_ui", &LoginUI::login_ui_)
      .field("register_ui", &LoginUI::register_ui_)
      .field("contract_obj", &LoginUI::contract_obj_)
      .field("haveFindAccount_obj", &LoginUI::haveFindAccount_obj_)
      .field("noFindAccount_obj", &LoginUI::noFindAccount_obj_)
      .field("register_agency_trans", &LoginUI::register_agency_trans_)
      .field("pwdReCheck_spr", &LoginUI::pwdReCheck_spr_)
      .field("login_account_input", &LoginUI::login_account_input_)
      .field("login_pw_input", &LoginUI::login_pw_input_)
      .field("register_agency_input", &LoginUI::register_agency_input_)
      .field("register_account_input", &LoginUI::register_account_input_)
      .field("register_pw_input", &LoginUI::register_pw_input_)
      .field("register_repw_input", &LoginUI::register_repw_input_)
      .field("register_btn", &LoginUI::register_btn_)
      .field("paste_btn", &LoginUI::paste_btn_)
      .field("logo_tween", &LoginUI::logo_tween_)
      .field("loginBtn_objs", &LoginUI::loginBtn_objs_)
      .field("loginBtn_keys", &LoginUI::loginBtn_keys_)
      .field("firstLogin_cols", &LoginUI::firstLogin_cols_)
      .operation("ClickLoginSuper", &LoginUI::ClickLoginSuper)
      .operation("ClickLoginAnother", &LoginUI::ClickLoginAnother)
      .operation("CloseLoginAnother", &LoginUI::CloseLoginAnother)
      .operation("ClickLoginBtn", &LoginUI::ClickLoginBtn)
      .operation("ClickLoginFacebook", &LoginUI::ClickLoginFacebook)
      .operation("OpenRegisterUI", &LoginUI::OpenRegisterUI)
      .operation("ClickCloseRegisterBtn", &LoginUI::ClickCloseRegisterBtn)
      .operation("ClickCleanRegisterData", &LoginUI::ClickCleanRegisterData)
      .operation("CheckPWDSame", &LoginUI::CheckPWDSame)
      .operation("ClickPaste", &LoginUI::ClickPaste)
      .operation("ClickRegister", &LoginUI::ClickRegister)
      .operation("ClickContract", &LoginUI::ClickContract);
}

void LoginUI::Install(AuthUI& authUI) {
  authUI_ = &authUI;
  texts_ = global().tool.texts("", "LoginUI");
}

// ---- the panels

// One of them is shown at a time, in the same place.
void LoginUI::open(const Ref<Node>& panel) {
  closePanels();
  panel->show();
}

void LoginUI::closePanels() {
  for (const Ref<Node>& panel : {firstlogin_, login_ui_, register_ui_}) panel->hide();
}

void LoginUI::OpenFirstLoginUI() {
  logo_tween_->restart();
  logo_tween_->play();
  const JSON& introduction = global().config.appIntroduce_json;
  const JSON::Value& wanted = introduction["auth"]["loginBtns"];
  // Without a list of the operator's the buttons stay as they are in the scene.
  if (!wanted.empty()) {
    for (std::size_t i = 0; i < loginBtn_objs_.size(); ++i) loginBtn_objs_[i]->hide();
    // Counts the buttons shown, not the entries read, so an unknown key leaves no gap. With the
    // keys "a", "b", "c" and the wish "c", "x", "a", button "c" gets place 0, "a" gets 1, and "b"
    // stays hidden.
    int place = 0;
    for (const auto& [position, key] : wanted) {
      const auto found = std::ranges::find(loginBtn_keys_, key.str());
      if (found == loginBtn_keys_.end()) continue;
      // The two lists run in parallel: the key at an index names the button at the same index, so
      // they must be kept in the same order and length.
      Node& button = *loginBtn_objs_[static_cast<std::size_t>(found - loginBtn_keys_.begin())];
      button.show();
      button.setPlace(place++);
    }
    // Comes after the loop, because the grid has to see the final places and which buttons are
    // hidden.
    if (auto* grid = loginBtn_objs_.front()->parent()->get<Grid>()) grid->layOut();
  }
  contract_obj_->setShown(!introduction["contract"].text().empty());
  open(firstlogin_);
  // The panel can be opened while a login is under way; its buttons then stay dead until the
  // answer.
  setFirstLoginBtnsColiderEnabled(!isBusy_);
  global().canClickBackBtn = true;
}

void LoginUI::setFirstLoginBtnsColiderEnabled(bool open) {
  for (const Ref<Button>& button : firstLogin_cols_) button->setEnabled(open);
}

void LoginUI::ClickLoginAnother() {
  open(login_ui_);
  // Both may be empty. The password is so after a refusal that had it forgotten.
  login_account_input_->setText(LoginMemory::account());
  login_pw_input_->setText(LoginMemory::password());
  haveFindAccount_obj_->setShown(findAccountUI::checkCanFind());
  noFindAccount_obj_->setShown(!findAccountUI::checkCanFind());
}

void LoginUI::CloseLoginAnother() { OpenFirstLoginUI(); }
void LoginUI::ClickCloseRegisterBtn() { OpenFirstLoginUI(); }

void LoginUI::ClickContract() {
  global().openWebAddress(global().config.appIntroduce_json["contract"].text());
}

// ---- logins

void LoginUI::ClickLoginSuper() { start({.type = LOGINTYPE::playNow}); }

void LoginUI::ClickLoginBtn() {
  const std::string account = login_account_input_->text(), password = login_pw_input_->text();
  if (account.empty()) WindowManager::Alert(texts_.message("loginMsg_001"));
  else if (password.empty()) WindowManager::Alert(texts_.message("loginMsg_003"));
  else start({LOGINTYPE::QOR, account, password});
}

void LoginUI::ClickLoginFacebook() {
  const auto answer = owned(*this, [this](const std::string& error, const std::string& id) {
    // An empty error means success. The Facebook id travels in the `account` field of Login; send,
    // finish and remember rely on that.
    if (error.empty()) start({LOGINTYPE::FB, id});
    else WindowManager::Alert(withLineBreaks(texts_.message("fbLoginFail_msg")));
  });
  global().checkFbState([answer] { FacebookLib::Login(answer); });
}

// Repeats the last login from what LoginMemory holds. fromRelogin leaves out the wait window and
// has AuthUI check its state after a refusal. An empty or unknown type starts nothing.
void LoginUI::OpenReLoginUI() {
  closePanels();
  const std::string type = LoginMemory::type();
  if (type == "playNow") start({.type = LOGINTYPE::playNow, .fromRelogin = true});
  else if (type == "QOR") start({LOGINTYPE::QOR, LoginMemory::account(), LoginMemory::password(), true});
  else if (type == "FB") start({LOGINTYPE::FB, LoginMemory::fbid(), "", true});
}

void LoginUI::start(const Login& login) {
  // A second click before the answer finds true here and is ignored.
  if (std::exchange(isBusy_, true)) return;
  setFirstLoginBtnsColiderEnabled(false);
  if (!login.fromRelogin) close_ = WindowManager::Loading(texts_.message("login_msg"));
  // The login is copied into the closure, since the caller's is gone when the delay ends.
  after(loginDelayTime, [this, login] { send(login); });
}

// Each kind has its own request, but all three share one answer, which carries the login along so
// that finish knows what was tried.
void LoginUI::send(const Login& login) {
  Auth& auth = authUI_->auth();
  const std::string& language = global().Language;
  const AgencyManager& agency = global().agencyManager;
  const auto answer = owned(*this, [this, login](int err, const JSON& data) { finish(login, err, data); });
  switch (login.type) {
    case LOGINTYPE::playNow:  // the device is enough to know a guest by
      return auth.FastLogin(language, "", "", agency.getNowAgency(), agency.getNowChannelCode(), answer);
    case LOGINTYPE::QOR: return auth.AccountLogin(language, login.account, login.password, answer);
    case LOGINTYPE::FB:
      return auth.FBLogin(language, login.account, agency.getNowAgency(), agency.getNowChannelCode(), answer);
  }
}

void LoginUI::finish(const Login& login, int err, const JSON& data) {
  // Has to come before the rest: the panels that a refusal may open set their buttons by it.
  isBusy_ = false;
  // Empty for a repeated login, which showed no wait window.
  if (const auto close = std::exchange(close_, nullptr)) close();
  AuthUI::allowRelogin(false);  // until the game server has let the player in as well
  // Stored before the error is looked at, so a refused login counts as the last one tried as well.
  LoginMemory::setType(login.type);
  if (err != 0) return LoginCallBack(login, err);
  remember(login, data);
  closePanels();
  // A guest goes by the code from the answer, an account login by the name that was typed, and a
  // Facebook login by the account that the server returns.
  switch (login.type) {
    case LOGINTYPE::playNow:
      return authUI_->StartLogin({login.type, data["freeCode"].text(), data["freeCode"].text(), data});
    case LOGINTYPE::QOR: return authUI_->StartLogin({login.type, login.account, data["facebookID"].text(), data});
    case LOGINTYPE::FB:
      return authUI_->StartLogin({login.type, data["account"].text(), data["facebookID"].text(), data});
  }
}

void LoginUI::remember(const Login& login, const JSON& data) {
  // Reached on success alone, so refused credentials never replace stored ones.
  switch (login.type) {
    case LOGINTYPE::playNow: return LoginMemory::setGuestCode(data["freeCode"].text());
    case LOGINTYPE::QOR:
      LoginMemory::setAccount(login.account);
      return LoginMemory::setPassword(login.password);
    case LOGINTYPE::FB: return LoginMemory::setFbid(login.account);
  }
}

// A refusal. The player finds live buttons, whatever it was.
void LoginUI::LoginCallBack(const Login& login, int err) {
  // Comes first because several reactions below return early.
  setFirstLoginBtnsColiderEnabled(true);
  const Reaction<Then>& reaction = reactionTo<Then>(err, reactions);
  if (login.fromRelogin) authUI_->CheckLoginState();
  // A repeated login has closed the panels, so the player might face an empty screen. After a
  // clicked login the panel is still open, because finish closes it on success only, and what was
  // typed is kept.
  if (!firstlogin_->isShown() && !login_ui_->isShown() && !register_ui_->isShown()) OpenFirstLoginUI();
  if (reaction.message) WindowManager::Alert(withLineBreaks(texts_.message(reaction.message)));
  switch (reaction.then) {
    case Then::Stay: return;
    case Then::NoAccount:
      // Just an account login names an account that could be made; for a guest or Facebook nothing
      // more happens.
      if (login.type != LOGINTYPE::QOR) return;
      // The account name is kept and the password goes, so that the pair isn't offered again.
      LoginMemory::setPassword("");
      return noAccUI_->OpenView(login.account, authUI_->auth().getDeviceID_0());
    case Then::WrongPassword: return LoginMemory::setPassword("");
    case Then::Register: return OpenRegisterUI();
    case Then::EndSession:
      // -1 without a connection is a matter of the network and gets that message; all else goes to
      // the general error.
      if (err == -1 && !NetWorkManager::isConnect()) return global().noNetWorkEvent_noReconnect([] {});
      return global().QOR->error_callback();
  }
}

// ---- registration

void LoginUI::OpenRegisterUI() {
  register_pw_input_->setText("");
  register_repw_input_->setText("");
  const AgencyManager& agency = global().agencyManager;
  const JSON::Value& terminals = global().config.appIntroduce_json["terminal"];
  // A channel that the operator lists under "terminal" has its agency fixed: the row is scaled to
  // 0 and so can't be seen, but its input is still filled, because ClickRegister reads it.
  const bool isFixed = std::ranges::any_of(terminals, [&](const JSON::Pair& one) {
    return one.value.str() == agency.getNowChannelCode();
  });
  register_agency_trans_->setScale(agency_scale[isFixed ? 0 : 1]);
  if (isFixed) {
    register_agency_input_->setText(agency.getNowAgency());
  } else if (register_agency_input_->text().empty()) {
    register_agency_input_->setText(agency.getNowAgency());
    const bool isFree = agency.getNowAgency().empty();  // a known agency can't be changed
    register_agency_input_->setEnabled(isFree);
    paste_btn_->setUsable(isFree);
  }
  // Both passwords have just been emptied, so this hides a mark left from the last visit.
  CheckPWDSame();
  open(register_ui_);
  register_btn_->setUsable(!isBusy_);
  register_account_input_->setText(LoginMemory::account());
}

void LoginUI::ClickCleanRegisterData() {
  // The agency is left out on purpose of the three that are emptied: a locked one couldn't be
  // typed again.
  for (const Ref<Input>& input : {register_account_input_, register_pw_input_, register_repw_input_}) input->setText("");
}

// Two empty inputs count as the same, so an untouched form shows no mark.
void LoginUI::CheckPWDSame() { pwdReCheck_spr_->setShown(register_pw_input_->text() != register_repw_input_->text()); }

void LoginUI::ClickPaste() { register_agency_input_->setText(engine().device().clipboard()); }

void LoginUI::ClickRegister() {
  const std::string account = register_account_input_->text(), password = register_pw_input_->text();
  constexpr int shortest = 6;
  // One message covers all three cases. A password of 5 signs is refused, one of 6 passes.
  if (account.empty() || signsIn(password) < shortest || password != register_repw_input_->text()) {
    // The comma with void() makes the returned expression void, whatever Alert gives back.
    return WindowManager::Alert(withLineBreaks(texts_.message("registerMsg_001"))), void();
  }
  if (std::exchange(isBusy_, true)) return;
  register_btn_->setUsable(false);
  // Account and password are copied, so the login afterwards uses what was registered even if the
  // inputs change meanwhile.
  const auto answer = owned(*this, [this, account, password](int err, const JSON&) {
    registered({LOGINTYPE::QOR, account, password}, err);
  });
  authUI_->auth().AccountRegister(global().Language, account, password, register_agency_input_->text(),
                                  global().agencyManager.getNowChannelCode(), answer);
}

void LoginUI::registered(const Login& login, int err) {
  // Must be false before the login below, or start would ignore it.
  isBusy_ = false;
  register_btn_->setUsable(true);
  LoginMemory::setType(login.type);
  // A refused registration takes the same reactions as a login. The form is still open then, so
  // its input stays.
  if (err != 0) return LoginCallBack(login, err);
  WindowManager::Prompt(*this, texts_.message("registerSuccess_msg"), 0.5f, true, false, [this, login] {
    // ClickLoginBtn reads the inputs of the login panel, so the new account has to be put there
    // first. With the panels closed, a refusal of this login leads back to the first one.
    login_account_input_->setText(login.account);
    login_pw_input_->setText(login.password);
    closePanels();
    ClickLoginBtn();
  });
}
