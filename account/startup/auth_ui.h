// The scene "Auth": the way from the first screen into the lobby, and where every road back to the start ends.
//
// It begins a new session, passes the gate, reads what the operator has configured, fetches the content that the lobby
// needs, and then logs in: by itself if the device remembers how, else the player chooses on the panels of LoginUI. The
// login to the game server follows, and then the scene in which the server holds the player.
#pragma once

#include "account/startup/after_login.h"
#include "engine/base/owned.h"
#include "engine/sound/sounds.h"
#include "session/web/gate.h"
#include "session/web/hashed_document.h"
#include "shell/root/screens.h"
#include "shell/root/text_table.h"
#include "shell/scenes/scene_root.h"

class AniController;
class Auth;
class BundleSet;
class ForgotPwdUI;
class LoginUI;
class ObjectFadeInFadeOut;
class UILabelSwitchLang;
class authLoading_SliderController;
class authRegisterTipUI;
class findAccountUI;
class proxyWeb;
class updateCheckerUI;

class AuthUI : public SceneRoot, public StartScene {
public:
  enum class UISTATE { Prepare, Connect, WaitLogin, Downloading, loading, firstlogin, relogin };

  static void describe(ClassTable<AuthUI>& table);

  Routine Prepare(std::string preScene, JSON arg) override;
  void OnRelease(const std::string& nextScene) override;

  // The web login of this pass.
  Auth& auth() const;

  // Opens what the device's memory asks for: the panels, or a silent login.
  void CheckLoginState() override;
  void SetUIState(UISTATE state);
  // A silent login that has failed is not tried again by itself in this run.
  static void allowRelogin(bool allowed) { reloginFailed_ = !allowed; }

  // Goes on to the game server that a web login has named.
  void StartLogin(const WebLogin& login);

  // Where the app can be got, as the gate or a document that it names tells; an empty text when nobody knows.
  void checkAppURL(const JSON& data, std::function<void(const std::string&)> callback);

  // ---- for the buttons
  void OpenServiceURL();
  void OpenWebviewForgetPassword();
  void OpenForgotAccount();

private:
  using Next = std::function<void()>;
  using Step = void (AuthUI::*)(Next next);

  static UISTATE getLoginState();

  void takeMusicChoice();

  // ---- the gate
  void checkGate();
  void enterGate(const JSON& reply);
  void refuse(const JSON& reply);
  void quitWith(const std::string& message, std::function<void()> last = {});

  // ---- what the operator has configured, one document after another
  void configure(std::size_t step = 0);
  void getHashes(Next next);
  void checkAppCanUpload(Next next);
  void getAppIntroduce(Next next);
  void getTables(Next next);
  void setAgentCode();

  // ---- the content
  void checkBundles();
  Routine provideBundles();
  Routine loadBundle(bool& ready);
  Routine DownloadDefaultBundle(bool& ready);
  struct Pass;
  void provide(const std::shared_ptr<Pass>& pass, const std::string& key, BundleSet& into, bool load, bool lacks);
  void fillConnectBar();
  void checkLogoAniStart();

  // Wraps a continuation that comes too late once the scene is gone.
  template <class Function> auto here(Function function) { return owned(*this, std::move(function)); }

  static inline bool reloginFailed_ = false;

  Ref<LoginUI> loginUI_;
  Ref<ForgotPwdUI> forgotUI_;
  Ref<findAccountUI> findUI_;
  Ref<updateCheckerUI> updateChecker_;
  Ref<authRegisterTipUI> registerTipUI_;
  Ref<proxyWeb> proxyWeb_;
  Ref<authLoading_SliderController> connect_controller_, download_controller_;
  Ref<UILabelSwitchLang> version_lsl_;
  Ref<ObjectFadeInFadeOut> logoAni_fifo_;
  Ref<AniController> logo_ani_;
  SoundPtr bgm_;
  Ref<Node> waiting_obj_;  // says that the login goes on

  TextTable texts_;
  JSON prepare_json_ = nullptr;
  std::unique_ptr<Gate> gate_;
  UISTATE now_state_ = UISTATE::Prepare;
  bool fromChangeLanguage_ = false;
  HashedDocument appIntroduce_{"QORappIntroduceHashKey", "QORappIntroduceHashValue"};

  JSON bundleList_ = nullptr;
  bool onlyCommon_ = false;
  std::shared_ptr<void> titles_;  // of the screens that outlive scenes, drawn before the login makes these
};
