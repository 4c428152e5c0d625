/*
 * Leads from the dealt cards to the request for the draw. The table calls dealt when it starts
 * taking holds; then either the player is told to choose, or a wait ends in secondSpin. That locks
 * the holds, gets the reply, hands it to PokerData and lets the round play the next plate. Install
 * must come first, as scene_ is null until then.
 */
#include "slot/kit/poker/poker_draw.h"

#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/poker/poker_scene.h"
#include "slot/kit/poker/poker_table.h"
#include "slot/kit/round/slot_round.h"

#include <algorithm>

namespace {

enum Message { goodLuck = 1, chooseHolds = 5 };  // of the bar

}  // namespace

void PokerDraw::describe(ClassTable<PokerDraw>& table) {
  table.field("payoutBtn", &PokerDraw::payoutBtn_)
      .field("waits", &PokerDraw::waits_)
      .operation("secondSpin", &PokerDraw::secondSpin);
}

void PokerDraw::Install(PokerScene& scene) {
  scene_ = &scene;
  scene.table().dealt = [this] {
    // Ends a wait left from an earlier deal, which could otherwise draw for this one.
    stopRoutines();
    run(WaitSecondSpin());
  };
}

bool PokerDraw::isPlayersTurn() const {
  return scene_ && scene_->table().takesHolds() && scene_->table().isPlayedByHand();
}

void PokerDraw::step() {
  if (!scene_) return payoutBtn_->hide();
  const SlotButtonController& bar = scene_->bar();
  const bool isWaiting = isPlayersTurn();
  payoutBtn_->setShown(isWaiting && !bar.infoIsOpen);  // the stop button beneath it closes that window
  // The text is written only when the turn begins or ends, not at each step.
  if (std::exchange(isWaiting_, isWaiting) != isWaiting) {
    global().navigation.unfinished = isWaiting ? pokerTexts().message("draw_first") : "";
  }
}

double PokerDraw::waitOfTempo() const {
  const SlotButtonController& bar = scene_->bar();
  if (waits_.empty()) return 0;
  const int fastest = static_cast<int>(waits_.size()) - 1;
  // With three waits, a held spin button takes waits_[2], a replay waits_[0], and a tempo of 5 is
  // clamped to 2.
  return waits_[bar.IsHoldSpin() ? fastest : bar.isReplay ? 0 : std::clamp(bar.autoSpin().tempoIDX, 0, fastest)];
}

Routine PokerDraw::WaitSecondSpin() {
  if (!isPlayersTurn()) co_await seconds(waitOfTempo());
  if (isPlayersTurn()) scene_->bar().SetMsgLab(chooseHolds);
  else secondSpin();
}

void PokerDraw::secondSpin() {
  // lockHolds closes the table to holds, so a second press stops here and each deal is drawn once.
  if (!scene_->table().takesHolds()) return;
  SlotButtonController& bar = scene_->bar();
  // Must come before lockHolds, after which isPlayersTurn is false.
  if (isPlayersTurn()) bar.SetMsgLab(goodLuck);
  const std::string holdStr = scene_->table().lockHolds();
  const auto show = [this](int, const JSON& reply) {
    scene_->cards().HandleSecondSpin(reply["spinResult"].json(), [this] { scene_->round().playNextPlate(); });
  };
  // The record already contains the draw, so a replay sends no request.
  if (bar.isReplay) show(0, scene_->data().spinCallBack_json);
  else bar.secondSpin(holdStr, show);
}
