/*
 * Plays a bend clip and, at the stages passed to checkPokerModelState, freezes it while the pause
 * step plays a wait clip. After the wait the clip runs on if the stage is below the one chosen
 * from the card's rank. Otherwise the show finishes, as it also does when the clip itself ends.
 */
#include "table_games/cards/card_squeeze.h"

#include "engine/drawing/bent_card.h"
#include "engine/motion/timeline.h"
#include "table_games/cards/card_scene.h"

int modleAniState(int card) {
  if (rankOf(card) > 10) return 1;
  return rankOf(card) <= 3 ? 2 : 3;
}

void CardSqueeze::describe(ClassTable<CardSqueeze>& table) {
  table.field("check_obj", &CardSqueeze::check_obj_)
      .field("camera", &CardSqueeze::camera_)
      .field("model", &CardSqueeze::model_)
      .field("pause", &CardSqueeze::pause_)
      .operation("playTurnSound", &CardSqueeze::playTurnSound)
      .operation("checkPokerModelState", &CardSqueeze::checkPokerModelState);
}

void CardSqueeze::initPokerFace(int card, Next onPokerModelFinish) {
  onPokerModelFinish_ = std::move(onPokerModelFinish);
  stopState_ = modleAniState(card);
  model_->setFace("card_large_" + std::to_string(card));
  check_obj_->show();
  play("bend", [this] { finish(); });
}

void CardSqueeze::checkPokerModelState(int stage) {
  nowState_ = stage;
  // For a 7 the last stage is 3: stage 1 passes without a halt, 2 halts and resumes, 3 halts and
  // finishes.
  if (stage == 1 && stopState_ != 1) return;
  timeline().setSpeed(0);
  pause_->play("waitCheck", [this] { checkPokerAniDone(); });
}

void CardSqueeze::checkPokerAniDone() {
  if (nowState_ < stopState_) timeline().setSpeed(1);
  else finish();
}

void CardSqueeze::finish() {
  // Stopping first drops the pending clip end, and the continuation leaves its field before the
  // call, so it may start another squeeze.
  stop();
  std::exchange(onPokerModelFinish_, {})();
}

void CardSqueeze::stop() {
  ShowStep::stop();
  pause_->stop();
  check_obj_->hide();
}

void CardSqueeze::step() { camera_->setShown(!check_obj_->isShown() || scene().returnHaveWindow()); }
