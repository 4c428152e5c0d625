/*
 * Runs the loading screen on the events of the SceneLoader. onLoadStart() resets the bar, picks
 * the look and fades in; onLoading() starts climb(), which moves the bar towards maxValue_. Other
 * code raises that target through the functions that created() puts into Global. onLoadEnd() sets
 * it to 1, whereupon climb() fills the bar and calls shotDown(), which fades the screen out.
 */
#include "shell/scenes/scene_change_texture.h"

#include "engine/drawing/pictures.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/widgets/progress_bar.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/scenes/scene_loader.h"
#include "shell/ui/object_fade_in_fade_out.h"

namespace {

// Set by created(); now() throws as long as it is empty.
Ref<SceneChangeTexture> loadingScreen;

// Scenes of games are named by their ids.
std::string gameName(const std::string& scene) {
  const QOR* session = global().QOR.get();
  // There is no session before the login, and so no list of games to search.
  if (!session) return "";
  const GameInfo* game = session->slot->getGameData(scene);
  if (!game) game = session->pluginGame->getGameData(scene);
  return game ? game->name : "";
}

}  // namespace

SceneChangeTexture& SceneChangeTexture::now() {
  if (!loadingScreen) throw std::logic_error("there is no loading screen");
  return *loadingScreen;
}

void SceneChangeTexture::describe(ClassTable<SceneChangeTexture>& table) {
  table.field("obj_fade", &SceneChangeTexture::obj_fade_)
      .field("logoTexture_obj", &SceneChangeTexture::logoTexture_obj_)
      .field("loadingTexture", &SceneChangeTexture::loadingTexture_)
      .field("defaultLoadingTexture", &SceneChangeTexture::defaultLoadingTexture_)
      .field("colors", &SceneChangeTexture::colors_)
      .field("slider", &SceneChangeTexture::slider_)
      .field("slider_lab", &SceneChangeTexture::slider_lab_)
      .field("msg_lab", &SceneChangeTexture::msg_lab_)
      .field("title_lab", &SceneChangeTexture::title_lab_)
      .field("world", &SceneChangeTexture::world_);
}

void SceneChangeTexture::created() {
  loadingScreen = this;
  SceneLoader& loader = SceneLoader::now();
  loader.onLoadStart.add(*this, [this](double time, const auto& from, const auto& to) { onLoadStart(time, from, to); });
  loader.onLoading.add(*this, [this](const auto& to) { onLoading(to); });
  loader.onLoadEnd.add(*this, [this](double time, const auto& from, const auto&) { onLoadEnd(time, from); });
  loader.openLoadSlider.add(*this, [this](bool open) { slider_->node().setShown(open); });
  global().setLoadingValueMsg = [this](bool setNow, const std::string& msg, float value) {
    setMaxValueMsg(setNow, msg, value);
  };
  // Moves the target alone; the bar follows in climb().
  global().setLoadingValue = [this](float value) { maxValue_ = value; };
  global().loadingShotDown = [this] { shotDown(); };
  slider_->changed.code = [this] {
    // Rounds to whole percent: 0.456 shows as 46.
    const int percent = static_cast<int>(std::lround(slider_->value() * 100));
    slider_lab_->setText(texts().format("loading_format", percent));
  };
}

// Also true during a fade-out, which onLoadStart() relies on.
bool SceneChangeTexture::isLoading() const { return obj_fade_->node().isShown(); }

TextTable SceneChangeTexture::texts() const { return global().tool.texts("", "SceneChange"); }

void SceneChangeTexture::onLoadStart(double fadeTime, const std::string& from, const std::string& to) {
  // A climb left from the previous load would otherwise reach its end and close the screen of this
  // one.
  climbing_.stop();
  fromScene_ = from;
  maxValue_ = 0;
  slider_->setValue(0);
  slider_->node().hide();
  // A screen that is still up is brought back at once and keeps its present look.
  if (isLoading()) return obj_fade_->StartFadeIn(0);  // it may be closing
  chooseLook(from, to);
  if (from == SceneConfig::AUTH && to == SceneConfig::LOBBY) return;  // there is no loading screen on that way
  // Coming from the boot scene it appears without a fade.
  obj_fade_->StartFadeIn(from == SceneConfig::BOOT ? 0 : static_cast<float>(fadeTime));
}

// A game's sign and name in its own world, or else the emblem. On the way back to "Auth" only the darkened background.
// Each scene has an atlas of its own, since an atlas is decoded whole, and the player waits for it.
void SceneChangeTexture::chooseLook(const std::string& from, const std::string& to) {
  // Gives three looks: plain on the way to "Auth", the scene's own pictures if it has an atlas,
  // else the default picture with the emblem. From the boot scene even "Auth" isn't plain.
  const bool plain = to == SceneConfig::AUTH && from != SceneConfig::BOOT;
  const AtlasPtr pictures = plain ? nullptr : engine().pictures().atlas("loading/" + to, "common");
  const bool known = pictures != nullptr;
  loadingTexture_->setAtlas(pictures);
  loadingTexture_->setPicture(known ? to : defaultLoadingTexture_);
  loadingTexture_->fit();
  // The list needs two colours: the first for the usual look, the second for the plain one.
  loadingTexture_->setColour(colors_[plain ? 1 : 0]);
  const std::string world = to + "_world";
  // The atlas may lack the world picture; then the title stays empty too.
  const bool hasWorld = known && pictures->find(world);
  world_->node().setShown(hasWorld);
  world_->setAtlas(hasWorld ? pictures : nullptr);
  world_->setPicture(hasWorld ? world : "");
  title_lab_->setText(hasWorld ? gameName(to) : "");
  logoTexture_obj_->setShown(!plain && !known);
  msg_lab_->setText(messageFor(to));
}

std::string SceneChangeTexture::messageFor(const std::string& to) const {
  return texts().message(to == SceneConfig::LOBBY ? "enterLobby_msg" : "enterGame_msg");
}

void SceneChangeTexture::onLoading(const std::string& to) {
  // Both start at a fifth, so the bar stands still until someone raises maxValue_.
  nowValue_ = maxValue_ = 0.2f;
  msg_lab_->setText(messageFor(to));
  slider_->setValue(nowValue_);
  climbing_ = run(climb());
}

// With frames() at 1, a target of 0.5 is reached from 0.2 in about ten steps of 0.03. A target of
// 1 ends the loop at once, wherever the bar is, and the bar jumps to full. It stays visible for
// 0.3 s before the screen closes.
Routine SceneChangeTexture::climb() {
  while (maxValue_ < 1) {
    if (nowValue_ < maxValue_) {
      nowValue_ += 0.03f * static_cast<float>(engine().clock().frames());
      slider_->setValue(nowValue_);
    }
    co_await nextFrame();
  }
  slider_->setValue(1);
  co_await seconds(0.3);
  shotDown();
}

void SceneChangeTexture::onLoadEnd(double fadeTime, const std::string& from) {
  fromScene_ = from;
  endDelay_ = static_cast<float>(fadeTime);
  // Ends a running climb(), which then calls shotDown() itself and uses the endDelay_ set above.
  maxValue_ = 1;
  if (!climbing_.isRunning()) shotDown();  // it never began, or has brought the screen to its end already
}

void SceneChangeTexture::setMaxValueMsg(bool setNow, const std::string& msg, float maxValue) {
  maxValue_ = maxValue;
  // An empty message keeps the text that is there.
  if (!msg.empty()) msg_lab_->setText(msg);
  if (setNow) slider_->setValue(maxValue);
}

void SceneChangeTexture::shotDown() {
  // When called through loadingShotDown, a climb() may still be running; this lets it finish.
  maxValue_ = 1;
  // Emptied before the call, so a second shotDown() doesn't run the same handler again, and the
  // handler may set a new one.
  std::exchange(loadingCloseEvent, nullptr)();
  const auto closed = [] {
    // While more scenes wait to be loaded, the back button isn't switched on yet.
    if (!SceneLoader::now().hasMore()) global().canClickBackBtn = true;
  };
  if (isLoading() && fromScene_ != SceneConfig::BOOT) {
    // A delay of 0.001 s or less becomes a fade of 0.1 s. The back button follows when the fade is
    // over.
    obj_fade_->StartFadeOut(endDelay_ > 0.001f ? endDelay_ : 0.1f, closed);
  } else {
    // After the boot scene, or when no screen is up, there is nothing to fade, so closed() is
    // called directly.
    obj_fade_->node().hide();
    closed();
  }
}
