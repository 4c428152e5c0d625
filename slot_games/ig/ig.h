// IG, "Coin Shower" (1026): five column reels with 20 lines, and coins that carry values. Six of them let the player
// choose between free games in which jade coins pay their sum, and free games in which all coins stay and collect each
// other. The kit plays it by content/1026/game.json; `IG_Effects` adds the rest.
#pragma once

#include "slot/kit/free/free_choice.h"
#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/ig/coins.h"
#include "slot_games/ig/effects.h"
#include "slot_games/ig/game_data.h"
#include "slot_games/ig/gold_panel.h"
#include "slot_games/ig/lights.h"
#include "slot_games/ig/rolling_values.h"
#include "slot_games/ig/scene.h"

using IG_SlotControl = SlotRound;
using IG_RollController = ReelSet;
using IG_Roll = Reel;
using IG_Main_CheckWin = WinShow;  // with `FreeGames`
using IG_SpriteAnimationController = Highlights;
using IG_SelectTime = FreeChoice;  // also the choice of `IG_FreeGame`, and the IG_FGScoreAddController on its options
using IG_InfoWindowUI = SlotInfo;
// IG_BigRole is the node "bigRole" with the clip of that name.

inline void registerIG() {
  registerComponent<IG_SSManager>("IG_SSManager");
  registerComponent<IG_GameData>("IG_GameData");
  registerComponent<IG_SlotControl>("IG_SlotControl");
  registerComponent<IG_RollController>("IG_RollController");
  registerComponent<IG_Main_CheckWin>("IG_Main_CheckWin");
  registerComponent<IG_Effects>("IG_Effects");
  registerComponent<IG_DownAniController>("IG_DownAniController");
  registerComponent<IG_ScatterAni>("IG_ScatterAni");
  registerComponent<IG_SpecialLightController>("IG_SpecialLightController");
  registerComponent<IG_FreeGame>("IG_FreeGame");
  registerComponent<IG_RollingValues>("IG_RollingValues");
}
