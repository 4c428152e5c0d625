/*
 * Plays the clips of the shaker model and lays out three dice with their shadows for a throw.
 * describe publishes the steps of shaking and opening as operations that can be called by name;
 * shakeStart hides the dice and openZoomDone shows them again. In between, playOpenAni starts the
 * opening clip and puts the dice in place.
 */
#include "table_games/dice/dice_shaker.h"

#include "engine/drawing/solid.h"
#include "engine/engine.h"
#include "engine/motion/timeline.h"
#include "engine/time/random.h"

void DiceShaker::dicePos::describe(RecordTable<dicePos>& table) {
  table.member("first", &dicePos::first).member("second", &dicePos::second).member("third", &dicePos::third);
}

void DiceShaker::describe(ClassTable<DiceShaker>& table) {
  table.field("model_obj", &DiceShaker::model_obj_)
      .field("model_ani", &DiceShaker::model_ani_)
      .field("dice", &DiceShaker::dice_)
      .field("diceShadows", &DiceShaker::diceShadows_)
      .field("aniIdle_name", &DiceShaker::aniIdle_name_)
      .field("aniShake_name", &DiceShaker::aniShake_name_)
      .field("aniOpen_name", &DiceShaker::aniOpen_name_)
      .field("dicePosition_vec", &DiceShaker::dicePosition_vec_)
      .field("randomRotate", &DiceShaker::randomRotate_)
      .field("restingAngle", &DiceShaker::restingAngle_)
      .field("shadowOffset", &DiceShaker::shadowOffset_)
      .field("shake_sound", &DiceShaker::shake_sound_)
      .field("shakeDone_sound", &DiceShaker::shakeDone_sound_)
      .field("narrow_sound", &DiceShaker::narrow_sound_)
      .field("open_sound", &DiceShaker::open_sound_)
      .field("betSound", &DiceShaker::betSound_)
      .field("openSound", &DiceShaker::openSound_)
      .operation("shakeStart", &DiceShaker::shakeStart)
      .operation("playShakeSound", &DiceShaker::playShakeSound)
      .operation("playShakeDoneSound", &DiceShaker::playShakeDoneSound)
      .operation("shakeZoomStart", &DiceShaker::shakeZoomStart)
      .operation("playNarrowSound", &DiceShaker::playNarrowSound)
      .operation("shakeZoomDone", &DiceShaker::shakeZoomDone)
      .operation("shakeDone", &DiceShaker::shakeDone)
      .operation("openZoomDone", &DiceShaker::openZoomDone)
      .operation("playOpenSound", &DiceShaker::playOpenSound)
      .operation("openDone", &DiceShaker::openDone);
}

void DiceShaker::play(const std::string& clip) {
  model_obj_->show();
  model_ani_->play(clip);
}

void DiceShaker::playOpenAni(const DiceThrow& dice, int showType) {
  play(aniOpen_name_);
  // showType wraps around the list: with 4 layouts, 6 gives index 2. The list needs at least one
  // layout, or the remainder has no divisor.
  const dicePos& layout = dicePosition_vec_.at(static_cast<unsigned>(showType) % dicePosition_vec_.size());
  place(0, dice.faces[0], layout.first);
  place(1, dice.faces[1], layout.second);
  place(2, dice.faces[2], layout.third);
}

void DiceShaker::place(int die, int face, Vec3 position) {
  // Drawn once and used for both the die and its shadow, so that the two stay aligned.
  const float angle = randomRotate_ ? static_cast<float>(engine().random().whole(0, 360)) : restingAngle_;
  const Rotation faceUp = dice_->turnShowing("die_" + std::to_string(face)).value_or(Rotation());
  // The dice must be children 0 to 2 of this node, and diceShadows_ must list their shadows in the
  // same order.
  Node& body = dice_->node().child(die);
  // The face is turned up first and the die then spun about z, so the angle changes how it lies
  // but not what it shows.
  body.setRotation(Rotation::about({0, 0, 1}, angle) * faceUp);
  body.setPosition(position);

  Node& shadow = *diceShadows_.at(static_cast<std::size_t>(die));
  shadow.setPosition(position.flat() + shadowOffset_);
  shadow.setAngle(angle);
}

void DiceShaker::shakeStart() { dice_->node().parent()->hide(); }

void DiceShaker::shakeDone() {
  onShakeAniDoneEvent();
  playSE(betSound_);
}

void DiceShaker::openZoomDone() {
  // Until this step the dice stay hidden after a shake, so the changes made by place are not seen.
  dice_->node().parent()->show();
  playSE(openSound_);
}
