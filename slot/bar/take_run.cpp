/*
 * Counts gold, chips and the label's win from one set of amounts to another in game time. start
 * and hurry both lead to countFor, which shows a share of the way at each call until finish sets
 * the exact last amounts. A running counting_ is what makes hurry, finish and stop take effect.
 */
#include "slot/bar/take_run.h"

#include "engine/engine.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "lobby/top_bar/top_ui.h"
#include "shell/common/common_manager.h"
#include "shell/effects/gold_flight.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/global.h"

void TakeRun::describe(ClassTable<TakeRun>& table) {
  table.field("seconds", &TakeRun::seconds)
      .field("loop", &TakeRun::loop)
      .field("end", &TakeRun::end)
      .field("label", &TakeRun::label);
}

void TakeRun::start(Amounts from, Amounts to, std::function<void()> next) {
  to_ = to;
  next_ = std::move(next);
  global().bgmManager->stopSE();
  if (loop) global().bgmManager->playSE(loop, true);
  show(from);
  constexpr double moment = 0.1;
  if (seconds > moment && to.gold > from.gold) GoldFlight::start(label ? label->node() : node(), coins);
  countFor(seconds);
}

void TakeRun::hurry(double inSeconds) {
  if (isRunning()) countFor(inSeconds);
}

void TakeRun::countFor(double duration) {
  counting_.cancel();
  // Starts from the amounts on show, so a hurried run does not jump. From 100 to 200 gold in 0.5
  // seconds, 0.2 seconds passed give a share of 0.4 and show 140.
  counting_ = every(0, [this, duration, from = shown_, began = engine().clock().gameTime()] {
    const double passed = engine().clock().gameTime() - began;
    if (passed >= duration) {
      finish();
      return true;
    }
    const double share = passed / duration;
    show({std::lerp(from.gold, to_.gold, share), std::lerp(from.chip, to_.chip, share),
          std::lerp(from.win, to_.win, share)});
    return false;
  });
}

void TakeRun::finish() {
  if (!isRunning()) return;
  // Moved out first, because stop clears next_. It is called last, so it may start a new run.
  const auto next = std::move(next_);
  stop();
  show(to_);
  if (end) global().bgmManager->playSE(end);
  if (next) next();
}

void TakeRun::stop() {
  if (!isRunning()) return;
  counting_.cancel();
  next_ = nullptr;
  global().bgmManager->stopSE();
}

void TakeRun::show(const Amounts& amounts) {
  shown_ = amounts;
  topUI().setGold(amounts.gold);
  topUI().setChip(amounts.chip);
  if (label) label->setText(formatNumber(amounts.win, common().getSlotGameValueFormat()));
}
