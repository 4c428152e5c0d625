/*
 * Feeds the shown jackpots from the frame loop. Installing takes the session's model, hooks its
 * push event and hands it the values of the login; from then on each step passes it the time, at
 * least 0.008 seconds apart and only while logged in. Without a model, both the check and the step
 * do nothing.
 */
#include "models/slots/jackpot_viewer.h"

#include "engine/engine.h"
#include "engine/time/clock.h"
#include "models/slots/jackpot.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"

namespace {

constexpr double waitTime = 0.008;  // between two steps, at least

double now() { return engine().clock().realTime(); }

}  // namespace

JackpotViewer& jackpotViewer() {
  Node& root = global().node();
  auto* viewer = root.get<JackpotViewer>();
  return viewer ? *viewer : root.add<JackpotViewer>();
}

void JackpotViewer::Install() {
  model_ = jackpot();
  model_->jpUpEvent = [this] { CheckJpIsUp(); };
  model_->firstGetJackPotPush(global().QOR->loginJP_json);
  CheckJpIsUp();
}

void JackpotViewer::StopJP() { model_ = nullptr; }

void JackpotViewer::CheckJpIsUp() {
  if (!model_) return;
  for (int room = 0; room < Jackpot::roomCount; ++room) {
    if (showAllRoom_ || room == global().QOR->user->room) model_->CheckJpIsUp(room, now());
  }
}

void JackpotViewer::step() {
  if (!model_ || !global().QOR->isLogin || now() - lastUpdateTime_ < waitTime) return;
  lastUpdateTime_ = now();
  model_->step(now());
}
