/*
 * Builds the root component, makes it reachable through `global()` and runs the start of the
 * client. The constructor only makes the parts; `created` publishes the object, gathers components
 * on its node and settles the language; `started` connects the window and the scene loader, reads
 * the configuration and lets the boot screen go on. The order matters: `readConfiguration` hands
 * TLS settings to the socket from `created`, and `Http` and `Downloader` exist only once it has
 * succeeded.
 */
#include "shell/root/global.h"

#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "engine/text/label.h"
#include "session/facade/qor.h"
#include "session/facade/service_table.h"
#include "session/server_settings.h"
#include "session/web/downloader.h"
#include "session/web/http.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/common/common.h"
#include "shell/common/window_entry.h"
#include "shell/media/avatar_manager.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/boot_ui.h"
#include "shell/root/client_config.h"
#include "shell/root/idle_watch.h"
#include "shell/root/language_manager.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/root/request_wait.h"
#include "shell/scenes/scene_loader.h"
#include "shell/services/agency_manager.h"
#include "shell/services/facebook_lib.h"

namespace {
Ref<Global> singleton;
}

Global& global() {
  if (!singleton) throw std::logic_error("the client has no root");
  return *singleton;
}

// Holds by value what the header only declares, so that users of global.h need not include these
// types. `parts_` is declared first in `Global`, so it is built before the references into it are
// bound.
struct Global::Parts {
  ServerSettings servers;
  QORTool tool;
  languageManager lanManager;
  AgencyManager agencyManager;
  ClientConfig config;
  Navigation navigation;
  RequestWait requests;
  IdleWatch idle;
  ServiceTable services;
  std::vector<WindowEntry> windows;
};

Global::Global()
    : parts_(std::make_unique<Parts>()),
      servers(parts_->servers),
      tool(parts_->tool),
      lanManager(parts_->lanManager),
      ab_manager(std::make_unique<AssetBundleManager>()),
      agencyManager(parts_->agencyManager),
      config(parts_->config),
      navigation(parts_->navigation),
      requests(parts_->requests),
      idle(parts_->idle),
      services(parts_->services),
      windows(parts_->windows) {}

Global::~Global() = default;

void Global::describe(ClassTable<Global>& table) {
  table.field("templates", &Global::templates_)
      .field("uiRoot", &Global::uiRoot_)
      .field("dialogs", &Global::dialogs_)
      .field("labelCounter_lab", &Global::labelCounter_lab_);
}

// ---- start

void Global::created() {
  // Comes first, so that code run by the steps below can already call `global()`.
  singleton = this;
  pb = node().add<pomeloBehaviour>();
  node().add<SceneLoader>();
  avatarManager = node().add<AvatarManager>();
  bgmManager = node().get<BgmManager>();
  Language = lanManager.checkLanguage();
  tool.Install();
  registerShellWindows();
}

void Global::started() {
  engine().screen().resized.add(*this, [this] { fitScreen(); });
  fitScreen();
  engine().setFrameRate(30);
  engine().device().allowSleep(false);
  watchIdle();
  SceneLoader::now().checkLoadCount = [this](int count, auto callback) { checkLoadCount(count, callback); };
  SceneLoader::now().reDownloadAct = [this](auto callback) { reDownloadAct(callback); };

  const std::string mistake = readConfiguration();
  BootUI* boot = engine().stage().scene().getInDescendants<BootUI>();
  // With a mistake the start ends here: the boot screen is told of it and doesn't get
  // `GlobalDone`.
  if (!mistake.empty()) {
    logError(mistake);
    if (boot) boot->fail(mistake);
    return;
  }
  checkFbState([boot = Ref(boot)] {
    if (boot) boot->GlobalDone();
  });
}

void Global::fitScreen() {
  const Vec2 window = engine().screen().pixels();
  // Compares with 16:9 by cross multiplication: 1920x800 gives 17280 > 12800, so 1; 1280x720 gives
  // equal products, so 0.
  focusWidthFlag = window.x * 9 > window.y * 16 ? 1 : 0;
}

// Gives what is wrong; nothing when all is well.
std::string Global::readConfiguration() {
  const JSON app = tool.GetConfig("app");
  if (!app) return "The configuration \"Config/app.json\" is missing or can't be read.";
  // Checked before anything is stored, so a missing entry leaves platform, version and servers as
  // they were.
  for (const char* name : {"platform", "version", "client"}) {
    if (!app[name].exist()) return joined("The configuration \"Config/app.json\" lacks \"", name, "\".");
  }
  platform = app["platform"].str();
  version = app["version"].str() + "." + app["client"].str();
  if (app.has("agency")) agencyManager.setNowAgency(app["agency"].str(), "", true);
  servers = readServerSettings(app);
  pb->tls = servers.tls;
  http_ = std::make_unique<Http>(servers.tls.authorities);
  downloader = std::make_unique<Downloader>(servers.tls.authorities);
  return "";
}

void Global::checkFbState(std::function<void()> next) {
  if (checkFBisLoading_) return;
  if (checkFBisInit_) return next();
  checkFBisLoading_ = true;
  FacebookLib::Init([this, next = std::move(next)] {
    // Both flags change before `next` runs, so a call from inside `next` goes straight through
    // instead of being dropped.
    checkFBisLoading_ = false;
    checkFBisInit_ = true;
    next();
  });
}

// Measures with a label kept for this, overwriting the text of the last call, and drops the
// fraction of the width: 83.7 gives 83.
int Global::labelCounter(int size, const std::string& text) {
  labelCounter_lab_->setSize(static_cast<float>(size));
  labelCounter_lab_->setText(text);
  return static_cast<int>(labelCounter_lab_->textSize().x);
}
