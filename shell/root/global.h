// The root of the client: the one object that every screen and service can ask for what they share.
//
//   global().QOR->Request(…);   global().Language;   global().setLoadingValue(0.6f);
//
// It is a component of the persistent root node. When it starts, it reads the player's language and the client's own
// configuration and hands over to the boot screen. Each pass through the scene "Auth" begins with a new session
// (`QORInit`); everything else stays for the whole run.
#pragma once

#include "engine/base/event.h"
#include "engine/nodes/node.h"
#include "shell/root/text_table.h"

// Who uses one of these includes its header.
class AgencyManager;
class AssetBundleManager;
class AvatarManager;
class BgmManager;
class ClientConfig;
class Downloader;
class Http;
class IdleWatch;
class Label;
class Navigation;
class QOR;
class QORTool;
class RequestWait;
class ServiceTable;
class languageManager;
class pomeloBehaviour;
struct ServerSettings;
struct WindowEntry;
template <class T> class ClassTable;

class Global : public Component {
  struct Parts;
  const std::unique_ptr<Parts> parts_;  // what the references below lead to

public:
  Global();
  ~Global() override;
  static void describe(ClassTable<Global>& table);

  // ---- this client
  std::string platform, version;  // "Linux", "1.0.1"
  std::string Language;           // "zh-tw", "en-us", "vi-vn", "th-th" or "km-kh"
  std::string Quality = "hd";     // of pictures
  ServerSettings& servers;

  // ---- what it carries
  std::unique_ptr<::QOR> QOR;  // the session
  Ref<pomeloBehaviour> pb;     // its socket
  QORTool& tool;
  languageManager& lanManager;
  std::unique_ptr<Downloader> downloader;
  std::unique_ptr<AssetBundleManager> ab_manager;
  Ref<AvatarManager> avatarManager;
  Ref<BgmManager> bgmManager;
  AgencyManager& agencyManager;
  ClientConfig& config;    // documents that the operator publishes
  Navigation& navigation;  // where the player is, and the ways from there
  RequestWait& requests;   // the box that asks for patience
  IdleWatch& idle;

  // Ends the session, if there is one, and begins the next: a facade with fresh services, not logged in yet. Common
  // panels, top bar and lobby background go with the old one.
  void QORInit();
  // What the rooms have named at their doors (shell/door.h).
  ServiceTable& services;
  std::vector<WindowEntry>& windows;

  // ---- texts in the player's language
  TextTable system_lan_json;      // of alerts and buttons everywhere
  JSON dirtyWord_json = nullptr;  // what may not be written to other players

  // ---- the loading screen sets these
  Hook<void(float value)> setLoadingValue;  // how far the scene has prepared; 1 closes the screen
  Hook<void(bool setNow, const std::string& msg, float value)> setLoadingValueMsg;
  Hook<void()> loadingShotDown;

  // ---- the window
  int nowWidth = 1280;                                // of the design; its height is 720
  int focusWidthFlag = 0;                             // 1: the window is wider than the design and fits its height
  std::array<float, 2> maskAlpha{0.78431f, 0.0784f};  // behind a panel, and behind one that opens over it
  // The width of a text in the design.
  int labelCounter(int size, const std::string& text);

  // ---- state
  bool canClickBackBtn = false;    // whether the back key may act
  bool errorWindowIsOpen = false;  // there is one alert at a time about errors and the network
  bool haveEnterGame = false;      // the player has been in a game since the last login

  // ---- screens that outlive scenes: made from the common bundles when they are first asked for, hidden but for the first
  // three. Empty until then.
  Ref<Node> top, lobbyBG, common;
  Ref<Node> slotBtnController, slotMacLobby, slotJpGame, slotEffect, slotGamble;
  void InstanceTop();
  void InstanceCommon();  // with the lobby background
  void InstanceLobbyBackground();
  void InstanceSlotTemplates();
  bool checkSlotTemplatesDone() const;
  // Let them fill themselves with the player's data; the last two do so once.
  void InstallTop();
  void InstallCommon();
  void InstallBackgroundLobby();
  void ReleaseAllTemplates();

  // ---- back to the login scene, which gets `data` with the client's version and platform. The session ends.
  // `unseen` is done behind the loading screen.
  void uiGoToGate(const JSON& data = nullptr, std::function<void()> unseen = {});

  // ---- alerts that end the session at once. They lead to the login scene; only one is open at a time.
  void reqWarnEvent(const std::string& msg = "");  // something went wrong; `msg` is for the log
  void actWarnEvent();                             // nobody has played for a long time
  void doubleLogin();                              // on another device
  void pushMsgWindow(const std::string& msg, const std::string& tip);
  void assetErrorEvent();                          // offers to call the customer service
  // Asks the server whether the player is still logged in; if not, that ends the session.
  void checkPlayerIsLogin(std::function<void(bool)> next);

  // Takes the time until the idle alert from the session's configuration, which has one for each VIP level.
  void updateIdleTime();

  // ---- questions and other alerts
  // Asks whether to quit. As the handler of the back key it tells the key what became of it.
  void exitQOR(const std::function<void(const JSON& exitData, bool goBack)>& answer = {});
  // There is no network. Comes back until there is one, then brings the session back.
  void noNetWorkEvent();
  Event<> reconnectToTarget;  // then a table game brings back its own session as well
  // There is no network. Comes back until there is one, then calls `next`. While another alert of these is open, `next`
  // waits for that one; the end of a session drops it.
  void noNetWorkEvent_noReconnect(std::function<void()> next);
  // Gives 0 while there have been fewer than three attempts to load bundles; else says so, and then gives 1.
  void checkLoadCount(int count, std::function<void(int)> callback);
  // Asks whether to try a failed download again.
  void reDownloadAct(std::function<void(bool)> callback);
  void serverBusy(std::function<void()> next = {});
  void NoFunctionAction(std::function<void()> next = {});  // this is not open yet
  void CallService();
  // Opens an address that came from a server, in the browser. Anything but a web address is ignored.
  void openWebAddress(const std::string& url);

  // A question that the platform asks the player, such as which picture to take. There is one at a time. It lies above
  // all else, message boxes too, and closes without an answer when the session ends.
  Node& openDialog(const std::string& layout);

  // Prepares the social login, once; then calls `next`. A second call while that goes on is dropped.
  void checkFbState(std::function<void()> next);

  void created() override;
  void started() override;
  void fixedStep() override;
  void focusChanged(bool hasFocus) override;

private:
  struct SessionAlert;
  void endSession(const SessionAlert& alert);
  void connectSession();
  void closeSession();
  void bringSessionBack();
  void bringBackQuietly();
  void watchIdle();
  void fitScreen();
  std::string readConfiguration();
  void releaseSessionTemplates();

  Ref<Node> templates_, uiRoot_, dialogs_;
  Ref<Label> labelCounter_lab_;
  std::unique_ptr<Http> http_;
  bool commonIsInstall_ = false, lobbyIsInstall_ = false;
  bool checkFBisInit_ = false, checkFBisLoading_ = false;
  std::vector<std::function<void()>> waitForNetwork_;
  bool sessionWaits_ = false;  // for the network, behind an alert that is not about the session
  std::function<void()> closeIdleWarning_;
  Call returning_;
};

// There must be one.
Global& global();
