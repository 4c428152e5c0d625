// BL, "Opera of Masks" (1001): five column reels of four that pay 1,024 ways. Three bonus symbols turn a lucky wheel;
// in free games all masks may become one and pay again. The kit plays it by content/1001/game.json.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/bl/effects.h"
#include "slot_games/bl/game_data.h"
#include "slot_games/bl/lucky_round.h"
#include "slot_games/bl/performer.h"

using BL_SSManager = SlotScene;
using BL_SlotControl = SlotRound;
using BL_RollController = ReelSet;
using BL_Roll = Reel;
using BL_Main_CheckWin = WinShow;  // with `FreeGames`
using BL_SpriteAnimationController = Highlights;
using BL_InfoWindowUI = SlotInfo;
using UISpriteAniSwitchAtlas = BL_BL;        // the clip "bigChange" moves the character
using LuckyRoundAni = BL_RoundControl;       // the tweens of its layout move the frame
using BL_BonusBGMFadeOut = BL_RoundControl;

inline void registerBL() {
  registerComponent<BL_SSManager>("BL_SSManager");
  registerComponent<BL_GameData>("BL_GameData");
  registerComponent<BL_SlotControl>("BL_SlotControl");
  registerComponent<BL_RollController>("BL_RollController");
  registerComponent<BL_Main_CheckWin>("BL_Main_CheckWin");
  registerComponent<BL_Effects>("BL_Effects");
  registerComponent<BL_BL>("BL_BL");
  registerComponent<BL_RoundControl>("BL_RoundControl");
}
