// The part of the start-up scene that fetches and loads content before the login.
#include "account/startup/auth_ui.h"
#include "account/startup/loading_slider.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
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
  std::vector<AtlasPtr> titles;
  for (const char* name : {"vip_badges", "win_titles", "win_figures", "prize_titles"}) {
    if (const AtlasPtr atlas = engine().pictures().atlas(name, "common")) titles.push_back(atlas);
  }
  titles_ = engine().pictures().drawAhead(titles);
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

// The bundles of one try: how far each is, how many are still on their way, and whether one to load hasn't come.
struct AuthUI::Pass {
  std::map<std::string, float> prograssDic;  // by key
  int open = 0;
  bool lacksOne = false;

  float progress() const {
    float sum = 0;
    for (const auto& [key, one] : prograssDic) sum += one;
    return sum / static_cast<float>(prograssDic.size());
  }
};

Routine AuthUI::DownloadDefaultBundle(bool& ready) {
  AssetBundleManager& bundles = *global().ab_manager;
  const auto pass = std::make_shared<Pass>();
  for (const std::string& key : bundles.defaultBundles_str) {
    provide(pass, key, bundles.common_ab, true, fromChangeLanguage_ || !bundles.common_ab.contains(key));
  }
  if (!onlyCommon_) {
    for (const std::string& file : bundles.Bundles_str) {
      for (const std::string& group : {std::string("lobby"), bundles.defaultGameID()}) {
        provide(pass, group + file, bundles.scene_abs, group == "lobby", !bundles.scene_abs.contains(group + file));
      }
    }
  }
  while (pass->open > 0) co_await seconds(0.5);
  ready = !pass->lacksOne && bundles.common_ab.size() >= bundles.defaultBundles_str.size() &&
          (onlyCommon_ || bundles.scene_abs.size() >= bundles.Bundles_str.size());
}

// Only what the server has. What is loaded already may be outdated on the device, and is fetched then.
void AuthUI::provide(const std::shared_ptr<Pass>& pass, const std::string& key, BundleSet& into, bool load,
                     bool lacks) {
  AssetBundleManager& bundles = *global().ab_manager;
  const std::size_t slash = key.find('/');
  const bool listed = bundleList_[key.substr(0, slash)].has(key.substr(slash + 1));
  const bool needed = listed && (lacks || !bundles.cacheSize_dic.contains(key));
  pass->prograssDic[key] = needed ? 0.0f : 1.0f;
  if (!needed) return;

  const auto report = [this, pass, self = Ref(this)](const std::string& name, float fraction, bool) {
    pass->prograssDic[name] = fraction;
    if (self) download_controller_->SetLoadingSlider(pass->progress(), false);
  };
  const auto take = [=, &into, self = Ref(this)](const std::string& name, const BundlePtr& bundle, bool) {
    --pass->open;
    pass->lacksOne |= load && !bundle;  // one that is loaded already is outdated
    if (bundle && self) {  // without the scene it may be of another language
      if (into.contains(name)) global().ReleaseAllTemplates();  // they were made from what goes now
      into.put(name, bundle);
    }
    report(name, 1, true);
  };
  ++pass->open;
  bundles.LoadOneBundle(key, load, take, report);
}
