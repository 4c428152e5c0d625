// The part of the start-up scene that fetches and loads content before the login.
#include "account/startup/auth_ui.h"
#include "account/startup/loading_slider.h"
#include "session/facade/qor.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/global.h"
#include "shell/scenes/bundle_attempt.h"

void AuthUI::checkBundles() {
  global().ab_manager->CheckBundles(here([this](int code, const JSON& list) {
    if (code < 0) return global().QOR->error_callback();
    onlyCommon_ = code == 0;
    bundleList_ = list;
    SetUIState(UISTATE::Downloading);
    run(provideBundles());
  }));
}

Routine AuthUI::provideBundles() {
  bool ready = false;
  const BundleAttempt::Try load = [this](bool& done) { return loadBundle(done); };
  co_await BundleAttempt::run(BundleAttempt::Counted::Offline, load, ready);
  if (ready) CheckLoginState();
  else global().uiGoToGate();
}

// What is on the device is loaded while the bar of the connection fills. A download waits for that, since its own bar
// takes the place.
Routine AuthUI::loadBundle(bool& ready) {
  const AssetBundleManager& bundles = *global().ab_manager;
  float size = 0;
  for (const std::string& group : {std::string("common"), std::string("lobby"), bundles.defaultGameID()}) {
    size += bundles.checkRedownloadSize(group);
  }
  fillConnectBar();
  if (size > 0) {
    while (connect_controller_->isOpen()) co_await nextFrame();
    download_controller_->openView();
    download_controller_->SetLoadingSlider(0);  // each try begins anew
  }
  co_await DownloadDefaultBundle(ready);
}

// Once; a further try finds it gone.
void AuthUI::fillConnectBar() {
  if (now_state_ != UISTATE::Downloading) return;
  connect_controller_->complete_event = [this] {
    connect_controller_->closeView();
    checkLogoAniStart();
  };
  SetUIState(UISTATE::WaitLogin);
}

Routine AuthUI::DownloadDefaultBundle(bool& ready) {
  AssetBundleManager& bundles = *global().ab_manager;
  struct Pass {
    std::map<std::string, float> prograssDic;  // by key
    int open = 0;
  };
  const auto pass = std::make_shared<Pass>();
  const auto report = [this, pass, self = Ref(this)](const std::string& key, float fraction, bool) {
    pass->prograssDic[key] = fraction;
    float sum = 0;
    for (const auto& [name, one] : pass->prograssDic) sum += one;
    if (self) download_controller_->SetLoadingSlider(sum / static_cast<float>(pass->prograssDic.size()), false);
  };
  // Starts one, unless it is there already or the server has none. What is loaded may be outdated on the device.
  const auto provide = [&](const std::string& key, BundleSet& into, bool load, bool again) {
    const std::size_t slash = key.find('/');
    const bool listed = bundleList_[key.substr(0, slash)].has(key.substr(slash + 1));
    const bool needed = listed && (again || !into.contains(key) || !bundles.cacheSize_dic.contains(key));
    pass->prograssDic[key] = needed ? 0.0f : 1.0f;
    if (!needed) return;
    const auto take = [=, &into, self = Ref(this)](const std::string& name, const BundlePtr& bundle, bool) {
      --pass->open;
      if (bundle && self) {  // without the scene it may be of another language
        if (into.contains(name)) global().ReleaseAllTemplates();  // they were made from what goes now
        into.put(name, bundle);
      }
      report(name, 1, true);
    };
    ++pass->open;
    bundles.LoadOneBundle(key, load, take, report);
  };
  for (const std::string& key : bundles.defaultBundles_str) provide(key, bundles.common_ab, true, fromChangeLanguage_);
  if (!onlyCommon_) {
    for (const std::string& file : bundles.Bundles_str) {
      provide("lobby" + file, bundles.scene_abs, true, false);
      provide(bundles.defaultGameID() + file, bundles.scene_abs, false, false);
    }
  }
  while (pass->open > 0) co_await seconds(0.5);
  ready = bundles.common_ab.size() >= bundles.defaultBundles_str.size() &&
          (onlyCommon_ || bundles.scene_abs.size() >= bundles.Bundles_str.size());
}
