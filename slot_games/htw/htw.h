// HTW, "Ocean Throne" (1015): five column reels of four and 25 lines from the left. In free games each gold dolphin
// raises the multiplier. The kit plays it by content/1015/game.json; `HTW_Effects` adds the dolphins.
#pragma once

#include "engine/motion/frame_animation.h"
#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/comet.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/htw/effects.h"
#include "slot_games/htw/multiplier.h"

using HTW_SSManager = SlotScene;
using HTW_GameData = SpinParser;
using HTW_SlotControl = SlotRound;
using HTW_RollController = ReelSet;  // its "listenFrame" is `HTW_ListenController`
using HTW_Roll = Reel;
using HTW_Main_CheckWin = WinShow;  // with `FreeGames`
using HTW_SpriteAnimationController = Highlights;
using HTW_TailParticleController = Comet;
using HTW_AddTimeEffectController = HTW_MultipleController;
using HTW_FrameAnimationController = FrameAnimation;
using HTW_InfoWindowUI = SlotInfo;

inline void registerHTW() {
  registerComponent<HTW_SSManager>("HTW_SSManager");
  registerComponent<HTW_GameData>("HTW_GameData");
  registerComponent<HTW_SlotControl>("HTW_SlotControl");
  registerComponent<HTW_RollController>("HTW_RollController");
  registerComponent<HTW_Main_CheckWin>("HTW_Main_CheckWin");
  registerComponent<HTW_MultipleController>("HTW_MultipleController");
  registerComponent<HTW_Effects>("HTW_Effects");
}
