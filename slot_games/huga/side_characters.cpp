/*
 * Sets the picture of the winning symbol, and runs the drummer's animation from its start for each
 * shot.
 */
#include "slot_games/huga/side_characters.h"

#include "engine/motion/frame_animation.h"
#include "slot/kit/settings/game_settings.h"

void HUGA_ShowLRAni::describe(ClassTable<HUGA_ShowLRAni>& table) {
  table.field("spritesL", &HUGA_ShowLRAni::spritesL_)
      .field("spritesR", &HUGA_ShowLRAni::spritesR_)
      .field("shot", &HUGA_ShowLRAni::shot_);
}

void HUGA_ShowLRAni::PlayAni(int symbol) {
  // The whole-plate group has the symbol -1, which leaves the picture as it is.
  if (symbol >= 0) spritesR_->setPicture(symbolPicture(symbol));
  spritesL_->restart();
  spritesL_->play();
  shot_->show();
}

void HUGA_ShowLRAni::StopAni() {
  spritesL_->pause();
  spritesL_->restart();
  shot_->hide();
}
