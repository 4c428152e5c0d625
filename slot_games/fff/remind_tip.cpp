/*
 * Compares the day stored on the device with that of the session in `InitRemindTip`, and shows the
 * tip in `StartAdd` only if they differ.
 */
#include "slot_games/fff/remind_tip.h"

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/motion/tweens.h"
#include "engine/text/format.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"

namespace {

constexpr double tipFade = 0.6;

std::string storedDay() { return "FFF_RemindTip" + user().gid; }

std::string serversDay() {
  const QOR& session = *global().QOR;
  return formatTime(static_cast<double>(session.locationDateTime(session.timestamp())), "yyyyMMdd");
}

}  // namespace

void FFF_RemindTipFadeOut::describe(ClassTable<FFF_RemindTipFadeOut>& table) {
  table.field("startFadeOut", &FFF_RemindTipFadeOut::startFadeOut_);
}

void FFF_RemindTipFadeOut::InitRemindTip() {
  once_ = engine().settings().text(storedDay()) == serversDay();
  stopRoutines();
  node().hide();
}

void FFF_RemindTipFadeOut::StartAdd() {
  // The exchange also bars a second call before the next `InitRemindTip`.
  if (std::exchange(once_, true)) return;
  // Stored before the tip stands, so one that is cut short counts as shown.
  engine().settings().set(storedDay(), serversDay());
  run(standAndFade());
}

Routine FFF_RemindTipFadeOut::standAndFade() {
  node().show();
  // An earlier fade leaves the node at alpha 0; this brings it back at once.
  TweenAlpha::begin(node(), 1, 0);
  co_await seconds(startFadeOut_);
  TweenAlpha::begin(node(), 0, tipFade);
  co_await seconds(tipFade);
  node().hide();
}
