/*
 * Takes loads from a queue one at a time and carries each out as a routine that runs over many
 * frames. `load` leads it through `fetch`, `decide` and `change`, which hand back their results
 * through references into its frame. `status_` is shared by all of them: while it isn't idle,
 * `serve` starts nothing, so each way out of a load has to pass through `finish`, directly or by
 * `fallBack`. `before_` keeps the scene in which the load began, because `change` overwrites
 * `currentScene_` before the load is over.
 */
#include "shell/scenes/scene_loader.h"

#include "engine/base/log.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "engine/time/answer.h"
#include "engine/time/clock.h"
#include "session/socket/event_bus.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/bundles/bundle_lists.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/root/way_back.h"
#include "shell/scenes/bundle_attempt.h"
#include "shell/scenes/scene_change_texture.h"
#include "shell/scenes/scene_root.h"

#include <malloc.h>

namespace {

Ref<SceneLoader> singleton;

void announce(const std::string& event, const std::string& text) {
  QOREventManager::Send(event);
  QOREventManager::Send(event, text);
}

SceneRoot* sceneRoot() {
  const Node* node = engine().stage().findTagged("SCENEROOT");
  return node ? node->get<SceneRoot>() : nullptr;
}

AssetBundleManager& bundles() { return *global().ab_manager; }

bool hasLayout(const std::string& scene) {
  const std::string file = scene + ".layout.xml";
  return bundles().hasSceneFile(file) || engine().content().find(file, bundleFolder(scene));
}

// Whatever it throws, the player must not be left behind the loading screen.
bool succeeds(const std::string& what, const std::function<void()>& step) {
  try {
    step();
    return true;
  } catch (const std::exception& error) {
    logError(what, " has failed: ", error.what());
    return false;
  }
}

// A scene whose pictures are still being drawn: whoever showed it would have to wait for them.
class Unseen {
public:
  explicit Unseen(Node& scene) : scene_(&scene) { scene.setAlpha(0); }
  // Runs on each way out of the block, also when the waiting routine is destroyed, so the scene
  // can't stay transparent.
  ~Unseen() {
    if (scene_) scene_->setAlpha(1);
  }
  Unseen(const Unseen&) = delete;

private:
  Ref<Node> scene_;
};

double now() { return engine().clock().realTime(); }

}  // namespace

SceneLoader& SceneLoader::now() {
  if (!singleton) throw std::logic_error("there is no scene loader");
  return *singleton;
}

void SceneLoader::created() {
  singleton = this;
  engine().loads.add(*this, [this] { serve(); });
}

void SceneLoader::Load(const std::string& name, const JSON& arg, Preload preload, bool isskip, Outcome outcome) {
  global().canClickBackBtn = false;  // until the loading screen has closed
  // Only queued here; `serve` starts it later. So a load may be asked for from within an `Outcome`
  // or an event of the present one.
  now().loadQueue_.push_back({name, arg, std::move(preload), isskip, std::move(outcome)});
}

void SceneLoader::Dispose() {
  // First `finish`, which needs the status of the running load to clean up and to tell the
  // listeners. Then the routine is stopped, or it would wake up and change scenes although the
  // loader is idle.
  now().finish();
  now().stopRoutines();
}

void SceneLoader::dropWaiting() { now().loadQueue_.clear(); }

void SceneLoader::serve() {
  if (loading() || loadQueue_.empty()) return;
  LoadStruct request = std::move(loadQueue_.front());
  loadQueue_.pop_front();
  // The request moves into the routine's frame, where it lives as long as the load; `decide`
  // changes it there.
  run(load(std::move(request)));
}

Routine SceneLoader::load(LoadStruct request) {
  before_ = currentScene_;
  loadingScene_ = request.name;
  status_ = STATE::PRELOAD;
  announce("SCENELOADER_START", request.name);
  if (!request.isskip) {
    bool ready = false;
    co_await fetch(request.name, ready);
    if (!ready) co_return fallBack(request);
  }

  announce("SCENELOADER_BEGAIN", before_ + "#" + request.name);
  // The qualified name means the clock above; a plain `now()` would find the static member.
  // Counting begins after the download, so with 0.5 as the least time a change that took 0.2
  // seconds is held for about 0.3 more.
  const double start = ::now();
  Decision decision = Decision::Go;
  if (request.preload) co_await decide(request, decision);
  if (decision == Decision::GiveUp) {
    finish();
    co_return tell(request, false);
  }
  // Checked only after `decide`, which may have put another name into the request, and before
  // anything of the old scene is touched: from here it is still possible to fall back.
  if (decision == Decision::Go && !hasLayout(request.name)) {
    logWarning("the scene \"", request.name, "\" has no layout");
    decision = Decision::FallBack;
  }
  if (decision == Decision::FallBack) co_return fallBack(request);
  // Told while the old scene still stands; its release comes in `change`.
  tell(request, true);
  const bool isCovered = !request.isskip && SceneChangeTexture::now().isLoading();
  bool failed = false;
  co_await change(request.name, request.arg, isCovered, failed);
  while (!request.isskip && ::now() - start < minload_time) co_await nextFrame();
  finish();
  // A game that could not prepare itself has no way out of its own. From lobby and login he would go round in a circle.
  const bool isGame = request.name != SceneConfig::LOBBY && request.name != SceneConfig::AUTH;
  if (failed && isGame && !hasMore() && !WayBack::fail()) global().navigation.returnToLobby();
}

// Behind the loading screen.
Routine SceneLoader::fetch(std::string target, bool& ready) {
  onLoadStart(start_delay, before_, target);
  co_await seconds(start_delay);
  ready = target == SceneConfig::AUTH;  // its layout is part of the client
  if (!ready) {
    const BundleAttempt::Try load = [this, target](bool& done) { return loadBundles(target, done); };
    co_await BundleAttempt::run(BundleAttempt::Counted::Online, load, ready);
  }
  if (!ready) co_return;
  onLoading(target);
  co_await seconds(end_delay);
}

Routine SceneLoader::loadBundles(std::string target, bool& ready) {
  openLoadSlider(global().navigation.checkHaveDownloadedBundle(target) > 0);
  const Answer<int> error;
  const auto report = [](const std::string&, float fraction, bool downloading) {
    const std::string text = downloading ? global().tool.texts("", "SceneChange").message("download_msg") : "";
    global().setLoadingValueMsg(downloading, text, fraction);
  };
  // The answer arrives through the taker, at once or frames later, and the loop below looks for it
  // once a frame. Zero means success. After an error the slider is left as it is.
  bundles().LoadSceneBundles(bundleFolder(target), error.taker(), report);
  while (!error) co_await nextFrame();
  ready = *error == 0;
  if (ready) openLoadSlider(false);
}

Routine SceneLoader::decide(LoadStruct& request, Decision& decision) {
  struct Given {
    bool error;
    std::string target;
    JSON arg;
  };
  const Answer<Given> given;
  const Reply reply = [take = given.taker()](bool error, const std::string& target, const JSON& arg) {
    // Copied into `given`, since the references hold only during the call while the routine may
    // read the answer a frame later.
    take({error, target, arg});
  };
  const bool isAsked = succeeds("the way to " + request.name, [&] { request.preload(reply); });
  // Set before the test, so that a `preload` that throws leads to the fallback. Waiting for its
  // reply could then last for ever.
  decision = Decision::FallBack;
  if (!isAsked) co_return;
  while (!given) co_await nextFrame();
  decision = (*given).error ? Decision::GiveUp : Decision::Go;
  if (decision == Decision::GiveUp) co_return;
  request.arg = (*given).arg;
  // Both names change together: the rest of the load works with the one, `finish` announces the
  // other. The bundles are not fetched again for the new target.
  loadingScene_ = request.name = (*given).target;
}

Routine SceneLoader::change(std::string target, JSON arg, bool isCovered, bool& failed) {
  status_ = STATE::LOAD;
  // Has to come before `newScene`, while the old scene can still put its affairs in order. If it
  // throws, the change goes on.
  if (SceneRoot* old = sceneRoot()) succeeds("leaving " + currentScene_, [&] { old->OnRelease(target); });
  Node& place = engine().stage().newScene();
  bundles().takeSceneBundles();
  Pictures& pictures = engine().pictures();
  // Replaces the handle of the scene before, which is let go here. Only a covered change waits for
  // the drawing; an uncovered one goes on at once.
  pictures_ = pictures.drawAhead(pictures.atlases(bundleFolder(target)));
  while (isCovered && pictures.isDrawingAhead()) co_await nextFrame();
  loadLayout(place, target, bundleFolder(target));
  {
    // Empty when nothing covers the change, as the scene must then be visible at once. The loop
    // passes at least one frame in both cases, and the block ends before `Prepare`, which
    // therefore finds the scene opaque again.
    std::optional<Unseen> unseen;
    if (isCovered) unseen.emplace(place);
    do co_await nextFrame();
    while (isCovered && pictures.isDrawingAhead());
  }

  currentScene_ = target;
  status_ = STATE::PREPARE;
  SceneRoot* root = sceneRoot();
  if (!root) {
    logWarning(target, " no SceneRoot");
    co_return;
  }
  try {
    co_await root->Prepare(before_, arg);
  } catch (const std::exception& error) {  // the player must not be left behind the loading screen
    logError("the scene \"", target, "\" has failed to prepare: ", error.what());
    // Swallowed here so that `load` still reaches `finish`; the flag tells it to look for a way
    // out afterwards.
    failed = true;
  }
}

// Does nothing when the load was dropped meanwhile.
void SceneLoader::finish() {
  if (!loading()) return;
  const std::string target = std::exchange(loadingScene_, "");
  // Idle before the events go out: a listener that asks `loading()` already hears false. The name
  // was taken out above because they still need it.
  status_ = STATE::IDLE;
  bundles().dropSceneBundles();
  engine().dropUnused();  // the pictures and sounds of the scene that is gone
  // Useful only after the lines above have freed something.
  malloc_trim(0);         // the allocator would keep their memory, and that of the loading
  announce("SCENELOADER_DONE", target);
  onLoadEnd(end_delay, before_, target);
}

void SceneLoader::tell(const LoadStruct& request, bool changes) {
  if (request.outcome) succeeds("the answer about " + request.name, [&] { request.outcome(changes); });
}

// Ends a load that can't be carried out.
void SceneLoader::fallBack(const LoadStruct& failed) {
  const bool beforeLogin = before_ == SceneConfig::BOOT || before_ == SceneConfig::AUTH;
  // Ends the load before the answer is given, so the `Outcome` finds the loader idle.
  finish();
  tell(failed, false);
  // Asked after `tell`, so a load that the `Outcome` has just queued counts and takes the player
  // on. A failed "Auth" ends here, since the gate would only lead to it again.
  if (hasMore() || failed.name == SceneConfig::AUTH) return;
  // A game that fails from "Lobby" leads back to the lobby; a failed "Lobby", or any other failure
  // from "Boot", leads to the gate.
  if (beforeLogin || failed.name == SceneConfig::LOBBY) global().uiGoToGate();
  else global().navigation.returnToLobby();
}
