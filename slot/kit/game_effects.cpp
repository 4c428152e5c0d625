#include "slot/kit/game_effects.h"

#include "slot/kit/show_clips.h"
#include "slot/kit/slot_scene.h"

Routine GameEffects::whileRolling(std::string clip) { co_await scene().clips().play(std::move(clip)); }
