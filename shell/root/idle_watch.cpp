/*
 * Counts whole periods without a touch, on a clock that only a report or `startIdle` sets back.
 */
#include "shell/root/idle_watch.h"

void IdleWatch::startIdle() {
  resetIdle();
  sinceReport_ = 0;
  isWatching_ = true;
}

void IdleWatch::resetIdle() {
  waitCount_ = 0;
  sinceTouch_ = 0;
}

void IdleWatch::setTimeoutTime(float timeout) { waitMax_ = static_cast<int>(timeout / period); }

void IdleWatch::step(double seconds, bool touched) {
  if (!isWatching_) return;
  if (touched || isAway()) resetIdle();
  sinceReport_ += seconds;
  sinceTouch_ += seconds;
  if (waitCount_ >= waitMax_) {
    endIdle();
    return end();
  }
  // With 3 periods allowed and no touch, the count rises at 300, 600 (warning) and 900 s, and the
  // next step ends it. A touch after a silent period is reported at once, since `sinceReport_` is
  // already past 300.
  if (sinceReport_ < (waitCount_ + 1) * period) return;
  if (sinceTouch_ >= period) {
    if (++waitCount_ == waitMax_ - 1) warn();
    return;
  }
  waitCount_ = 0;
  sinceReport_ = 0;
  report();
  onAck();
}
