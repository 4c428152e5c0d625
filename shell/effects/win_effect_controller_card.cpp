/*
 * Plays one clip on a card and reports when it is over. StartEffect() stores the state and
 * callback; the clip then calls the operations registered here, and FadeOut() leads to
 * StopEffect(), which hides the card and hands the state back.
 */
#include "shell/effects/win_effect_controller_card.h"

#include "engine/motion/timeline.h"
#include "shell/ui/object_fade_in_fade_out.h"

void WinEffectController_card::describe(ClassTable<WinEffectController_card>& table) {
  using Self = WinEffectController_card;
  table.field("obj", &Self::obj_)
      .field("animator", &Self::animator_)
      .field("fade", &Self::fade_)
      .field("ani_name", &Self::ani_name_)
      .operation("FadeIn", &Self::FadeIn)
      .operation("FadeOut", &Self::FadeOut)
      .operation("StopEffect", &Self::StopEffect);
}

void WinEffectController_card::StartEffect(int state, std::function<void(int)> finish) {
  slot_state_ = state;
  // Starting again replaces a callback still waiting, which is then not called.
  finish_action_ = std::move(finish);
  obj_->show();
  animator_->setEnabled(true);
  animator_->play(ani_name_);
}

void WinEffectController_card::FadeIn(float seconds) { fade_->StartFadeIn(seconds); }

void WinEffectController_card::FadeOut(float seconds) {
  fade_->StartFadeOut(seconds, [this] { StopEffect(); });
}

void WinEffectController_card::StopEffect() {
  obj_->hide();
  // Emptied before the call, so that it runs once, and `finish` may start the card anew with
  // another callback.
  if (const auto finish = std::exchange(finish_action_, nullptr)) finish(slot_state_);
}
