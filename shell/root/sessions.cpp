// The part of the root that begins and ends sessions.
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/widgets/touches.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "session/server_settings.h"
#include "session/socket/network.h"
#include "shell/common/common_manager.h"
#include "shell/effects/partical_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/idle_watch.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/root/request_wait.h"
#include "shell/root/way_back.h"
#include "shell/scenes/scene_loader.h"
#include "shell/windows/window_base.h"
#include "shell/windows/window_manager.h"

void Global::QORInit() {
  closeSession();
  QOR = std::make_unique<::QOR>([this](const std::string& message) { reqWarnEvent(message); }, *pb, *http_, Language,
                                Quality);
  QOR->connector = servers.connector;
  QOR->QORInit(platform, version, services);
  connectSession();
  navigation.over300 = false;
  releaseSessionTemplates();
  ParticalManager::CloseAll();
}

// What the session asks for and has to tell.
void Global::connectSession() {
  ::QOR& session = *QOR;
  session.newbie_json = tool.GetLanMsg("", "Newbie");
  session.dirty_json = dirtyWord_json;
  session.waitNetWork_msg = system_lan_json["waitNetWork_msg"];

  session.startREQ = [this](bool important) { requests.startREQ(important); };
  session.endREQ = [this] { requests.endReq(); };
  session.endReqAll = [this](bool doneAll) { requests.reqDoneEvent(doneAll); };
  session.openWaitWindow = [this](const std::string&) { return requests.keepOpen(); };
  session.startHeartbeat = [this] { idle.startIdle(); };
  session.noNetworkEvent = [this] { noNetWorkEvent(); };
  session.doubleLogin_callback = [this] { doubleLogin(); };
  session.disconnect_callback = [this] { actWarnEvent(); };
  session.pushMsg_action = [this](const std::string& message, const std::string& tip) { pushMsgWindow(message, tip); };

  session.updateI18nText_callback = [this](auto next) { config.getI18nTextJson(next); };
  session.updateGameInfoData_callback = [this](auto next) { config.getGameIntroduceJson(next); };
  session.updateLobbyPriority_callback = [this](auto next) { config.getLobbyPriorityJson(next); };
  session.updateWebviewURL_callback = [this](auto next) { config.getWebviewURL(next); };
  session.getActivityData_callback = [this](const std::string& path, auto next) { config.getActivityData(path, next); };
  session.updateConfigAction.add([this](const JSON& data) { config.updateConfigAction(data); });
}

// Closes the session's connection. With it go the way back to the server and all that waits for an answer.
void Global::closeSession() {
  if (QOR) {
    QOR->isLogin = false;
    QOR->pushReconnectWindow();
    QOR->road.reconnectCount = 0;
  }
  pb->CloseClient();
  idle.endIdle();
  requests.setAllReqDone();
  dialogs_->destroyChildren();
  sessionWaits_ = false;
  WayBack::end();
}

void Global::uiGoToGate(const JSON& data, std::function<void()> unseen) {
  closeSession();
  engine().screen().setUpright(false);  // an upright game may have been played
  SceneLoader::Dispose();
  SceneLoader::dropWaiting();
  SceneLoader::Load(SceneConfig::AUTH, [this, unseen, data = data ? data : JSON()](const SceneLoader::Reply& reply) {
    SceneLoader::dropWaiting();  // what the old scene has asked for meanwhile belongs to the old session
    if (unseen) unseen();
    const auto quit = [this](const Navigation::Leave& answer) { exitQOR(answer); };
    navigation.SetNowPosition(NOWSTATE::AUTH, quit, quit, false);
    navigation.nowGameID = "";
    data.Set("version", version);
    data.Set("platform", platform);
    reply(false, SceneConfig::AUTH, data);
    if (common) common->destroy();
    requests.setAllReqDone();
    WindowManager::Reset();
    errorWindowIsOpen = false;  // an alert that was closed this way has told nobody
    waitForNetwork_.clear();
  });
}

// ---- while a session runs

void Global::watchIdle() {
  idle.isAway = [this] { return navigation.state == NOWSTATE::H5; };
  idle.report = [this] {
    QOR->Act([this](int error) {
      if (error < 0) bringBackQuietly();
    });
  };
  idle.warn = [this] { closeIdleWarning_ = WindowManager::Alert(system_lan_json["act10Min_msg"]); };
  idle.end = [this] { actWarnEvent(); };
}

void Global::updateIdleTime() {
  const JSON::Value& times = QOR->sysConfig_json["idleTimes"];
  const int vip = QOR->user->vip();
  if (times[vip].exist()) idle.setTimeoutTime(times[vip].f());
}

// A player who pays in the browser comes back to a line that may be gone, and with it the news of the gold.
void Global::focusChanged(bool hasFocus) {
  constexpr double untilALossShows = 1;
  returning_.cancel();
  if (hasFocus) returning_ = after(untilALossShows, [this] { bringBackQuietly(); });
}

// A line that is lost while nothing is asked for: nobody would notice.
void Global::bringBackQuietly() {
  const bool isWaited = QOR && QOR->isLogin && QOR->loginOnce && navigation.isInLobby() && !errorWindowIsOpen;
  if (isWaited && NetWorkManager::isConnect()) QOR->road.tryQuietly();
}

void Global::fixedStep() {
  const Touches& touches = engine().touches();
  idle.step(Clock::fixedStep, touches.wasPressed() || touches.count() > 0);
  requests.step(Clock::fixedStep);
  if (!touches.wasPressed(Key::Back) || WindowManager::count() > 0 || dialogs_->childCount() > 0) return;
  if (WindowBase* window = WindowBase::top()) return window->back();
  if (!canClickBackBtn) return;
  const auto* panels = common ? common->get<CommonManager>() : nullptr;
  if (!panels || panels->commonAllClose()) navigation.PreviousEvent();
}
