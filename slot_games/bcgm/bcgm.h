// BCGM, "Falling Stars" (1013): fifteen cell reels and 25 lines from the left. Free games begin with wilds that fall
// and stay, and their scatters are collected for a further set. The kit plays it by content/1013/game.json.
#pragma once

#include "engine/motion/frame_animation.h"
#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/drops.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/bcgm/collector.h"
#include "slot_games/bcgm/effects.h"
#include "slot_games/bcgm/falling_wilds.h"
#include "slot_games/bcgm/game_data.h"

using BCGM_SSManager = SlotScene;
using BCGM_SlotControl = SlotRound;
using BCGM_RollController = ReelSet;
using BCGM_Roll = Reel;
using BCGM_RollRotationController = BCGM_WildController;
using BCGM_ScatterScaleController = Drops;  // each of its cells is a `BCGM_ScatterIdx`
using BCGM_AddTimeController = BCGM_CollectController;
using BCGM_Main_CheckWin = WinShow;                 // with `FreeGames`
using BCGM_SpriteAnimationController = Highlights;  // also `BCGM_APController` and `BCGM_ScatterAniController`
using BCGM_LoopAni = FrameAnimation;
using BCGM_InfoWindowUI = SlotInfo;

inline void registerBCGM() {
  registerComponent<BCGM_SSManager>("BCGM_SSManager");
  registerComponent<BCGM_GameData>("BCGM_GameData");
  registerComponent<BCGM_SlotControl>("BCGM_SlotControl");
  registerComponent<BCGM_RollController>("BCGM_RollController");
  registerComponent<BCGM_Main_CheckWin>("BCGM_Main_CheckWin");
  registerComponent<BCGM_WildController>("BCGM_WildController");
  registerComponent<BCGM_CollectController>("BCGM_CollectController");
  registerComponent<BCGM_Effects>("BCGM_Effects");
}
