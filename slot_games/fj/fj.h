// FJ, "Lion Dance" (1007): five column reels of four that pay 50 lines from the left. A board on the middle reel names
// a symbol; firecrackers turn each reel that shows it into another, and the plate pays again. The kit plays it by
// content/1007/game.json, where "own" names the symbols "lionIDX" and "boardIDX".
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/drops.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/fj/effects.h"
#include "slot_games/fj/game_data.h"
#include "slot_games/fj/lion.h"
#include "slot_games/fj/symbol_change.h"

using FJ_SSManager = SlotScene;
using FJ_SlotControl = SlotRound;
using FJ_RollController = ReelSet;  // its "listenFrame" is the FJ_ListenFrameController
using FJ_Roll = Reel;
using FJ_Main_CheckWin = WinShow;  // with `FreeGames` and `FJ_Effects`
using FJ_SpriteAnimationController = Highlights;
using FJ_ScatterLoopController = Highlights;
using FJ_BombController = FJ_SymbolChange;
using FJ_ListenChangeController = FJ_SymbolChange;
using FJ_SmokeController = FJ_SymbolChange;
using FJ_ExtensionController = FJ_SymbolChange;  // the curve of its slides is the FJ_TweenJitter
using FJ_InfoWindowUI = SlotInfo;

inline void registerFJ() {
  registerComponent<FJ_SSManager>("FJ_SSManager");
  registerComponent<FJ_GameData>("FJ_GameData");
  registerComponent<FJ_SlotControl>("FJ_SlotControl");
  registerComponent<FJ_RollController>("FJ_RollController");
  registerComponent<FJ_Main_CheckWin>("FJ_Main_CheckWin");
  registerComponent<FJ_Effects>("FJ_Effects");
  registerComponent<FJ_SymbolChange>("FJ_SymbolChange");
  registerComponent<FJ_LionController>("FJ_LionController");
}
