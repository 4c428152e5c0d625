/*
 * Moves a progress bar and its percentage towards a target. SetLoadingSlider() sets the target,
 * and with `autoRun` one routine follows it by the real clock and calls `complete_event` at the
 * end.
 */
#include "account/startup/loading_slider.h"

#include "engine/engine.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/widgets/progress_bar.h"

namespace {
// The whole bar takes 100 steps of 0.003 seconds, about 0.3 seconds.
constexpr float runPerFrame = 0.01f;
constexpr double wait = 0.003;  // seconds for each such step
}  // namespace

void authLoading_SliderController::describe(ClassTable<authLoading_SliderController>& table) {
  table.field("view", &authLoading_SliderController::view_)
      .field("loading_slider", &authLoading_SliderController::loading_slider_)
      .field("loading_value_lab", &authLoading_SliderController::loading_value_lab_)
      .field("autoRun", &authLoading_SliderController::autoRun_);
}

void authLoading_SliderController::openView() {
  isOpen_ = true;
  view_->show();
}

void authLoading_SliderController::closeView() {
  isOpen_ = false;
  view_->hide();
}

void authLoading_SliderController::SetLoadingSlider(float value, bool canBack) {
  if (!isOpen_ || (!canBack && value < loading_slider_->value())) return;
  if (value <= 0) {
    nowValue_ = 0;
    return show(0);
  }
  targetValue_ = std::min(value, 1.0f);
  if (!autoRun_) return show(targetValue_);
  // A routine under way reads the new target by itself; a second one would move the bar twice as
  // fast.
  if (!running_.isRunning()) running_ = Component::run(run());
}

// Steps are shorter than a frame, so several are taken in one.
Routine authLoading_SliderController::run() {
  double before = engine().clock().realTime();
  while (nowValue_ < targetValue_) {
    co_await seconds(wait);
    const double now = engine().clock().realTime();
    // After 0.016 seconds, 5 steps are due: the bar gains 0.05, and the 0.001 seconds left over
    // count for the next turn. The added 0.001 keeps a rounding error from losing a full step.
    const auto steps = static_cast<float>(std::floor((now - before) / wait + 0.001));
    before += steps * wait;
    nowValue_ = std::min(nowValue_ + steps * runPerFrame, targetValue_);
    show(nowValue_);
  }
  if (nowValue_ >= 1) finish();
}

void authLoading_SliderController::show(float value) {
  loading_slider_->setValue(value);
  // "100 %" stands only at the very end.
  const int percent = value < 1 ? std::min(toWhole<int>(value * 100 + 0.5f), 99) : 100;
  if (loading_value_lab_) loading_value_lab_->setText(formatText("{0} %", percent));
}

void authLoading_SliderController::finish() {
  // Emptied before the call, so the event may set a new one.
  if (const auto event = std::exchange(complete_event, nullptr)) event();
}
