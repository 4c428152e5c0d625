/*
 * Plays the clip and ends with it, unless a game overrides this.
 */
#include "slot/kit/game_effects.h"

#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/show_clips.h"

Routine GameEffects::whileRolling(std::string clip) { co_await scene().clips().play(std::move(clip)); }
