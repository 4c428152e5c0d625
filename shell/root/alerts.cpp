// The part of the root that asks and warns the player.
#include "engine/engine.h"
#include "session/socket/network.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/global.h"
#include "shell/windows/window_manager.h"

void Global::exitQOR() {
  const TextTable& texts = system_lan_json;
  WindowManager::Confirm(texts["exit_msg"], texts["exit_yes"], 0, texts["exit_no"], 3, [](bool stay) {
    if (!stay) engine().quit();
  });
}

void Global::noNetWorkEvent_noReconnect(std::function<void()> next) {
  if (errorWindowIsOpen) return;
  errorWindowIsOpen = true;
  if (QOR) QOR->isLogin = false;
  WindowManager::Alert(system_lan_json["noNetWork_msg"], [this, next = std::move(next)] {
    errorWindowIsOpen = false;
    if (NetWorkManager::isConnect()) next();
    else noNetWorkEvent_noReconnect(next);
  });
}

void Global::checkLoadCount(int count, std::function<void(int)> callback) {
  if (count < 3) return callback(0);
  WindowManager::Alert(system_lan_json["downloadBundleErr_msg"], [callback = std::move(callback)] { callback(1); });
}

void Global::reDownloadAct(std::function<void(bool)> callback) {
  WindowManager::Confirm(system_lan_json["reDownloadAct_msg"], std::move(callback));
}

float Global::checkHaveDownloadedBundle(const std::string& scene) const { return ab_manager->checkRedownloadSize(scene); }
