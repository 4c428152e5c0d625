// HB, "Tiger Jungle" (1014): five column reels of three, 25 lines from both sides, and wilds that grow over their reels
// when the tiger strikes. The kit plays it by content/1014/game.json; `HB_GameData` and `HB_Effects` add the growing.
#pragma once

#include "engine/motion/frame_animation.h"
#include "engine/motion/particles.h"
#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/reels/wild_reels.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/hb/effects.h"
#include "slot_games/hb/game_data.h"

using HB_SSManager = SlotScene;
using HB_SlotControl = SlotRound;
using HB_RollController = ReelSet;
using HB_Roll = Reel;
using HB_Main_CheckWin = WinShow;  // with `FreeGames`
using HB_SpriteAnimationController = Highlights;
using HB_UIAniSwitchAtlas = WildReels;
using HB_LineShine = FrameAnimation;
using HB_PawPartical = Particles;
using HB_InfoWindowUI = SlotInfo;

inline void registerHB() {
  registerComponent<HB_SSManager>("HB_SSManager");
  registerComponent<HB_GameData>("HB_GameData");
  registerComponent<HB_SlotControl>("HB_SlotControl");
  registerComponent<HB_RollController>("HB_RollController");
  registerComponent<HB_Main_CheckWin>("HB_Main_CheckWin");
  registerComponent<HB_Effects>("HB_Effects");
}
