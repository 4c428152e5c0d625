/*
 * Runs a win panel in which two things go on side by side: a routine that raises the level of sky
 * and title, and a number that counts up to the win. Both end in StopEffect(), called by the
 * finished count or from outside to cut it short. It shows the final state and later moves the
 * panel aside. isOpen_ lets that ending happen once for each start.
 */
#include "shell/effects/win_effect_controller.h"

#include "engine/motion/tweens.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "shell/common/common_manager.h"
#include "shell/numbers/tween_run_num.h"

void WinEffectController::describe(ClassTable<WinEffectController>& table) {
  table.field("obj", &WinEffectController::obj_)
      .field("value_run", &WinEffectController::value_run_)
      .field("value_lab", &WinEffectController::value_lab_)
      .field("skies", &WinEffectController::skies_)
      .field("titles", &WinEffectController::titles_)
      .field("shake", &WinEffectController::shake_)
      .field("landing", &WinEffectController::landing_)
      .field("ring", &WinEffectController::ring_)
      .field("back", &WinEffectController::back_)
      .field("aside", &WinEffectController::aside_)
      .field("asideAt", &WinEffectController::asideAt_)
      .field("asideScale", &WinEffectController::asideScale_);
}

namespace {

void playAnew(Tween& tween) {
  tween.restart();
  tween.play();
}

}  // namespace

void WinEffectController::StartEffect(double value, double time) {
  isOpen_ = true;
  win_ = formatNumber(value, common().getSlotGameValueFormat());
  // Measures with the final text in the label, so it has to come before the text is set to 0.
  fit();
  value_lab_->setText("0");
  // A step aside still pending from the last win would otherwise move the new panel away.
  stepsAside_.cancel();
  ring_->hide();
  // Takes no time: puts back the place, size and background that the last win left changed.
  move({}, 1, 1, 0);
  obj_->show();
  stopRoutines();
  run(climb(time), Follow::GameTime);
  const auto seconds = static_cast<float>(time);
  value_run_->StartValue(0.0, value, seconds, common().getSlotGameValueFormat(), [this] { StopEffect(); });
}

Routine WinEffectController::climb(double time) {
  constexpr double longest = 2, share = 0.2;  // seconds for each title, and how much of the count it may take
  showLevel(0);
  for (std::size_t level = 1; level < skies_.size(); ++level) {
    // With three skies and a count of 5 seconds the level rises after 1 and 2 seconds; with 20
    // seconds the limit holds, and it rises after 2 and 4.
    co_await seconds(std::min(longest, time * share));
    showLevel(level);
  }
}

void WinEffectController::showLevel(std::size_t level) const {
  for (std::size_t i = 0; i < skies_.size(); ++i) skies_[i]->setShown(i == level);
  for (std::size_t i = 0; i < titles_.size(); ++i) titles_[i]->setShown(i == level);
  // A panel without titles changes its sky without the shake.
  if (titles_.empty()) return;
  playAnew(*shake_);
}

void WinEffectController::fit() const {
  value_lab_->setText(win_);
  const float width = value_lab_->textSize().x;
  // Shrinks but does not enlarge: text 400 wide in a node of 300 gets scale 0.75, text 200 wide
  // stays at 1. Text without width also gets 1, which avoids dividing by 0.
  value_lab_->node().setScale(width > 0 ? std::min(value_lab_->node().size().x / width, 1.0f) : 1);
}

void WinEffectController::StopEffect() {
  // Cleared before the count is stopped, so a second call, even one from the count's own callback,
  // ends here.
  if (!std::exchange(isOpen_, false)) return;
  value_run_->StopValue();
  value_lab_->setText(win_);
  stopRoutines();
  // After a count cut short the top level is still missing. If it is there already, its shake
  // isn't played again.
  if (!skies_.back()->isShown()) showLevel(skies_.size() - 1);
  playAnew(*landing_);
  ring_->show();
  constexpr double readTime = 1.2, moveTime = 0.35;
  stepsAside_ = after(readTime, [this] { move(asideAt_, asideScale_, 0, moveTime); });
}

void WinEffectController::move(Vec2 at, float scale, float backAlpha, double seconds) const {
  TweenPosition::begin(*aside_, Vec3{at.x, at.y, 0}, seconds);
  TweenScale::begin(*aside_, Vec3{scale, scale, 1}, seconds);
  TweenAlpha::begin(*back_, backAlpha, seconds);
}

void WinEffectController::CloseEffect() {
  // A count that ends after this finds StopEffect() doing nothing.
  isOpen_ = false;
  stopRoutines();
  obj_->hide();
}
