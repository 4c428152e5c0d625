// GB, "Red Envelopes" (1005): five column reels of three that pay 243 ways. The player chooses between five series of
// free games, in which the god of wealth multiplies and red envelopes pay. The kit plays it by content/1005/game.json.
#pragma once

#include "slot/kit/free/free_choice.h"
#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/gb/coin_control.h"
#include "slot_games/gb/effects.h"
#include "slot_games/gb/game_data.h"

using GB_SSManager = SlotScene;
using GB_SlotControl = SlotRound;
using GB_RollController = ReelSet;
using GB_Roll = Reel;
using GB_Main_CheckWin = WinShow;  // with `FreeGames`
using GB_AnimationController = Highlights;
using GB_ScatterPosController = CellGrid;
using GB_SelectTime = FreeChoice;
using GB_InfoWindowUI = SlotInfo;

inline void registerGB() {
  registerComponent<GB_SSManager>("GB_SSManager");
  registerComponent<GB_GameData>("GB_GameData");
  registerComponent<GB_SlotControl>("GB_SlotControl");
  registerComponent<GB_RollController>("GB_RollController");
  registerComponent<GB_Main_CheckWin>("GB_Main_CheckWin");
  registerComponent<GB_Effects>("GB_Effects");
  registerComponent<GB_CoinControl>("GB_CoinControl");
}
