/*
 * Counts towards a second of the server's clock. startCounter arms it, and each fixedStep works
 * out the time left from the session's timestamp, so a late step loses nothing.
 */
#include "table_games/cards/card_counter.h"

#include "table_games/cards/card_scene.h"
#include "table_games/kit/countdown.h"

namespace {

constexpr int longestShown = 999;
constexpr float dim = 0.45f;

}  // namespace

void CardCounter::startCounter(std::int64_t expire, int startCount) {
  expireTime_ = expire;
  startCount_ = startCount;
  haveDoStartEvent_ = false;
  node().setAlpha(dim);
  Countdown& dial = *node().get<Countdown>();
  dial.setCounterMaxValue(longestShown);
  dial.playSE = [this](const SoundPtr& sound) { CardScene::of(node()).playSE(sound); };
}

void CardCounter::closeCounter() {
  expireTime_.reset();
  node().get<Countdown>()->cleanCounter();
}

void CardCounter::fixedStep() {
  if (!expireTime_) return;
  const std::int64_t showTime = *expireTime_ - CardScene::of(node()).session().timestamp();
  // Zero still counts: with an end of 100, second 100 shows 0 and second 101 gives −1, which
  // stops.
  if (showTime < 0) {
    // Closing comes before the hook, so a count that the hook starts is not wiped.
    closeCounter();
    return counterStopEvent();
  }
  node().get<Countdown>()->setCounterLab(static_cast<int>(std::min<std::int64_t>(showTime, longestShown)));
  // The flag is set only once the time test has passed, so the opening is told once.
  if (showTime > startCount_ || std::exchange(haveDoStartEvent_, true)) return;
  node().setAlpha(1);
  counterStartEvent();
}
