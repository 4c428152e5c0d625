/*
 * Takes the player from the first screen to the game server as a chain of callbacks. Prepare()
 * sets up the session and asks the gate; an open gate leads into configure(), whose steps run one
 * after another, and its end hands over to the bundles, which come back through CheckLoginState().
 * SetUIState() holds the current state and switches bars and panels to match. A finished web login
 * enters at StartLogin(), whose outcome decides through a static flag whether a later pass may log
 * in silently.
 */
#include "account/startup/auth_ui.h"

#include "account/auth.h"
#include "account/login_memory.h"
#include "account/screens/find_account_ui.h"
#include "account/screens/forgot_pwd_ui.h"
#include "account/screens/login_ui.h"
#include "account/startup/loading_slider.h"
#include "account/startup/proxy_web.h"
#include "account/startup/register_tip.h"
#include "account/startup/update_checker.h"
#include "engine/device/settings.h"
#include "engine/engine.h"
#include "session/facade/qor.h"
#include "session/server_settings.h"
#include "session/socket/network.h"
#include "session/web/web_server.h"
#include "shell/animation/ani_controller.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/media/audio_controller.h"
#include "shell/media/avatar_manager.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/label_switch_lang.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/services/agency_manager.h"
#include "shell/ui/object_fade_in_fade_out.h"
#include "shell/windows/window_manager.h"

void AuthUI::describe(ClassTable<AuthUI>& table) {
  table.base<SceneRoot>()
      .field("loginUI", &AuthUI::loginUI_)
      .field("forgotUI", &AuthUI::forgotUI_)
      .field("findUI", &AuthUI::findUI_)
      .field("updateChecker", &AuthUI::updateChecker_)
      .field("registerTipUI", &AuthUI::registerTipUI_)
      .field("proxyWeb", &AuthUI::proxyWeb_)
      .field("connect_controller", &AuthUI::connect_controller_)
      .field("download_controller", &AuthUI::download_controller_)
      .field("version_lsl", &AuthUI::version_lsl_)
      .field("logoAni_fifo", &AuthUI::logoAni_fifo_)
      .field("logo_ani", &AuthUI::logo_ani_)
      .field("waiting_obj", &AuthUI::waiting_obj_)
      .field("bgm", &AuthUI::bgm_)
      .operation("OpenServiceURL", &AuthUI::OpenServiceURL)
      .operation("OpenForgotAccount", &AuthUI::OpenForgotAccount)
      .operation("OpenWebviewForgetPassword", &AuthUI::OpenWebviewForgetPassword);
}

// The cast is to a reference, so it throws std::bad_cast if the session holds another kind of
// `auth`.
Auth& AuthUI::auth() const { return dynamic_cast<Auth&>(*global().QOR->auth); }

Routine AuthUI::Prepare(std::string, JSON arg) {
  const auto quit = [](const Navigation::Leave& answer) { global().exitQOR(answer); };
  global().navigation.SetNowPosition(NOWSTATE::AUTH, quit, quit, false);
  prepare_json_ = arg ? arg : JSON{{"version", global().version}, {"platform", global().platform}};
  texts_ = global().tool.texts("", "AuthUI");
  fromChangeLanguage_ = prepare_json_["lan"].i() == 1;
  loginUI_->Install(*this);
  gate_ = std::make_unique<Gate>(global().servers.gates);
  global().QORInit();
  setAgentCode();
  // A closed bar ignores values, so the state that opens it comes before the first 0.1.
  SetUIState(UISTATE::Connect);
  connect_controller_->SetLoadingSlider(0.1f);
  takeMusicChoice();
  checkGate();
  global().setLoadingValue(1);
  co_return;
}

void AuthUI::OnRelease(const std::string&) { gate_.reset(); }

// Whoever leads back here may have asked for music, or for none.
void AuthUI::takeMusicChoice() {
  Settings& settings = engine().settings();
  // -1 stands for no wish. A 0 or 1 becomes the volume, and the setting goes back to -1, so that a
  // wish counts for one start only.
  const int choice = settings.whole("keepBgmOption", -1);
  if (choice == 0 || choice == 1) AudioController::setBgmVolume(choice);
  settings.set("keepBgmOption", -1);
}

void AuthUI::setAgentCode() {
  version_lsl_->Init(prepare_json_["version"].str(), global().agencyManager.getNowChannelCode());
}

// ---- the gate

void AuthUI::checkGate() {
  global().bgmManager->playBGM(bgm_);
  if (!NetWorkManager::isConnect()) return global().noNetWorkEvent_noReconnect(here([this] { checkGate(); }));
  connect_controller_->SetLoadingSlider(0.2f);
  // A negative error alone does not end here: error -1 with a reply that has "statusMSG" but no
  // "webURL" goes on to enterGate(), which turns it into a refusal with that message. Only a
  // missing reply, or a negative error beside a "webURL", counts as a failure.
  gate_->Install(*global().QOR, global().platform, global().version, [this](int error, const JSON& reply) {
    // The gate may be open, and yet nobody can tell where the servers are.
    if (!reply || (error < 0 && reply.has("webURL"))) return global().QOR->error_callback();
    connect_controller_->SetLoadingSlider(0.3f);
    enterGate(reply);
  });
}

void AuthUI::enterGate(const JSON& reply) {
  // Kept before it is judged, since checkAppCanUpload() reads it from the config later.
  global().config.gate_json = reply;
  if (!reply.has("webURL")) return refuse(reply);
  if (reply["facebookURL"].exist()) global().QOR->webserver->facebookURL = reply["facebookURL"].str();
  configure();
}

// The service is closed, or closed for this version of the client.
void AuthUI::refuse(const JSON& reply) {
  if (reply.has("feature")) {
    // The reply is captured by value, because the player answers long after the gate's callback
    // has returned.
    WindowManager::Alert(*this, reply["feature"].text(), [this, reply] {
      checkAppURL(reply, [](const std::string& url) {
        engine().quit();
        global().openWebAddress(url);
      });
    });
  } else if (reply.has("statusMSG")) {
    quitWith(reply["statusMSG"].str(), [url = reply["officialURL"].str()] { global().openWebAddress(url); });
  } else {
    quitWith(texts_.message("gateClose_msg"));
  }
}

// `last` runs after quit() has been called, so it relies on quit() returning. It may be empty, and
// calling an empty std::function would throw, hence the test.
void AuthUI::quitWith(const std::string& message, std::function<void()> last) {
  const auto leave = [last = std::move(last)] {
    engine().quit();
    if (last) last();
  };
  WindowManager::Alert(global(), {.content = message, .next = leave, .sign = {"sign_service"}});
}

void AuthUI::checkAppURL(const JSON& data, std::function<void(const std::string&)> callback) {
  if (!data.has("appList")) return callback(data["appURL"].str());
  // The capture copies `data` and `callback`, as the list may come after the caller has returned.
  // The player's channel goes first, then "Default", then "appURL": with a page only under
  // "Default", any other channel gets that one. The callback is called once on each way, perhaps
  // with an empty text.
  global().config.getClientConfigJSON(data["appList"].str(), [=](const JSON& list) {
    const JSON::Value& pages = list["LANDING-PAGE"];
    for (const std::string& channel : {global().agencyManager.getNowChannelCode(), std::string("Default")}) {
      if (!pages[channel].str().empty()) return callback(pages[channel].str());
    }
    callback(data["appURL"].str());
  });
}

// ---- what the operator has configured

void AuthUI::configure(std::size_t step) {
  // The order matters: getHashes() sets the hash that getAppIntroduce() works with, and
  // getTables() starts the proxy, which reads its settings from the document that
  // getAppIntroduce() has stored. Each step gets a `goOn` for the index after its own; the last,
  // with index 3, calls configure(4), which is past the array and goes on to the bundles. A step
  // that never calls `next` stops the start-up there.
  static constexpr Step steps[] = {&AuthUI::getHashes, &AuthUI::checkAppCanUpload, &AuthUI::getAppIntroduce,
                                   &AuthUI::getTables};
  const auto goOn = [self = Ref(this), next = step + 1] {
    if (self) self->configure(next);
  };
  if (step < std::size(steps)) {
    const Step now = steps[step];
    return (this->*now)(goOn);
  }
  connect_controller_->SetLoadingSlider(0.5f);
  global().avatarManager->avatarUrl = global().QOR->webserver->avatarURL;
  checkBundles();
}

void AuthUI::getHashes(Next next) {
  global().config.getI18nHash(here([this, next](const JSON& hashes) {
    if (hashes.has("appIntroduce")) appIntroduce_.onlineHash = hashes["appIntroduce"].str();
    // Nothing is passed to learn of its end, so the next step doesn't wait for it.
    global().config.getValueFormatJSON();
    next();
  }));
}

void AuthUI::checkAppCanUpload(Next next) {
  const JSON& gate = global().config.gate_json;
  if (!gate.has("latestVersion")) return next();
  updateChecker_->InitResult(gate);
  updateChecker_->Open(std::move(next));
}

void AuthUI::getAppIntroduce(Next next) {
  appIntroduce_.readKept();
  const auto fetch = [this](const Completion& fetched) { global().config.fetch("appIntroduce.json")(here(fetched)); };
  appIntroduce_.get(fetch, here([this, next](int error, const JSON& document) {
    if (error != 0 || !document) return quitWith(texts_.message("gateClose_msg"));
    global().config.appIntroduce_json = document;
    // Has to be set before checkBundles(), since the names of the bundles to load are built from
    // this ID.
    global().ab_manager->setDefaultGameID(document["defaultGameID"].str());
    if (document["auth"].has("registerTip")) registerTipUI_->InitTexture(document["auth"]["registerTip"].json());
    next();
  }));
}

void AuthUI::getTables(Next next) {
  ClientConfig& config = global().config;
  config.getAppDatas(here([this, &config, next] {
    // Runs beside the tables: `next` hangs on the phone data alone, and the proxy's answer only
    // renews the channel code shown with the version.
    proxyWeb_->Install(here([this] { setAgentCode(); }));
    config.getVipData(here([&config, next] { config.getPhonePlaceData(next); }));
  }));
}

// ---- the login

AuthUI::UISTATE AuthUI::getLoginState() {
  // The flag is static and so outlasts the scene: after a failed login, coming back here opens the
  // panels even if the device remembers an account.
  return !reloginFailed_ && LoginMemory::canRepeat() ? UISTATE::relogin : UISTATE::firstlogin;
}

void AuthUI::CheckLoginState() {
  // A reference, so the fallback is written into the session itself, and only if nothing is there
  // yet.
  JSON& scenes = global().QOR->lobbyConfig_json;
  if (!scenes) scenes = global().tool.GetLanMsg("common", "SceneConfig");
  SetUIState(getLoginState());
}

void AuthUI::SetUIState(UISTATE state) {
  // Asking for the current state again does nothing, so panels are not reopened. The new state is
  // stored before the switch, so that whatever the calls below set off already sees it.
  if (state == now_state_) return;
  now_state_ = state;
  switch (state) {
    case UISTATE::Prepare: break;
    case UISTATE::Connect: return connect_controller_->openView();
    case UISTATE::WaitLogin:
      // The 1 lets the bar run full and so fires `complete_event`, which fillConnectBar() has to
      // set beforehand.
      connect_controller_->openView();
      return connect_controller_->SetLoadingSlider(1);
    case UISTATE::Downloading: return loginUI_->closePanels();
    case UISTATE::loading:
      loginUI_->closePanels();
      return waiting_obj_->show();
    case UISTATE::firstlogin:
      download_controller_->closeView();
      waiting_obj_->hide();
      return loginUI_->OpenFirstLoginUI();
    case UISTATE::relogin:
      download_controller_->closeView();
      waiting_obj_->show();
      return loginUI_->OpenReLoginUI();
  }
}

void AuthUI::StartLogin(const WebLogin& login) {
  SetUIState(UISTATE::loading);
  global().InstanceCommon();
  global().InstanceSlotTemplates();
  QOR& session = *global().QOR;
  session.user->login_type = login.type;
  global().agencyManager.setNowChannelCode(login.reply["channelCode"].text());
  // `login` is captured by value, as the answer comes later. Any error but 0 bars the silent
  // login, so that getLoginState() gives `firstlogin` next time; a 0 allows it again before the
  // scene changes.
  const auto entered = here([login](int error, const JSON&) {
    allowRelogin(error == 0);
    if (error == 0) goWherePlayerIs(login);
  });
  session.AuthLogin(false, login.fbid, entered, {}, login.reply["connectorHost"].str(),
                    login.reply["connectorPort"].i(), login.reply["serverToken"].str());
}

void AuthUI::checkLogoAniStart() {
  logoAni_fifo_->StartFadeIn(0.3f, [this] {
    logo_ani_->InitLion();
    logo_ani_->Open();
  });
}

void AuthUI::OpenServiceURL() {
  const std::string url = global().config.appIntroduce_json["authServiceURL"].str();
  if (!url.empty()) return global().openWebAddress(url);
  // Without a configured address the player is offered to play at once instead; an answer of false
  // changes nothing.
  const auto play = [this](bool now) {
    if (now) loginUI_->ClickLoginSuper();
  };
  WindowManager::Confirm(*this, texts_.message("clickService_msg"), global().system_lan_json["btn_ok"], Window::Usual,
                         texts_.button("playNow_btn"), Window::Main, play);
}

// Where no phones are bound, the customer service has to help.
void AuthUI::OpenWebviewForgetPassword() {
  if (findAccountUI::checkCanFind()) forgotUI_->openForget();
  else WindowManager::Alert(texts_.message("DirectMarketingRegister_msg"));
}

void AuthUI::OpenForgotAccount() { findUI_->Open(); }
