// DC, "Wild Falls" (1010): fifteen cells that each roll by themselves, 25 lines from both sides, and waterfalls that
// turn whole reels wild. The kit plays it by content/1010/game.json; `DC_GameData` and `DC_Effects` add the waterfalls.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/reels/wild_reels.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/dc/effects.h"
#include "slot_games/dc/game_data.h"

using DC_SSManager = SlotScene;
using DC_SlotControl = SlotRound;
using DC_RollController = ReelSet;
using DC_Roll = Reel;
using DC_Main_CheckWin = WinShow;  // with `FreeGames`; its step "allPlate" is the DC_APController
using DC_SpriteAnimationController = Highlights;
using DC_FrameAnimationController = Highlights;
using DC_ScatterAniController = Highlights;
using DC_UISpriteAniSwitchAtlas = WildReels;
using DC_InfoWindowUI = SlotInfo;

inline void registerDC() {
  registerComponent<DC_SSManager>("DC_SSManager");
  registerComponent<DC_GameData>("DC_GameData");
  registerComponent<DC_SlotControl>("DC_SlotControl");
  registerComponent<DC_RollController>("DC_RollController");
  registerComponent<DC_Main_CheckWin>("DC_Main_CheckWin");
  registerComponent<DC_Effects>("DC_Effects");
}
