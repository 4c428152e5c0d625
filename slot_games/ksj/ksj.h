// KSJ, "Three Treasures" (1009): five column reels of three that pay 25 lines from the left. Its scatters are red,
// purple or gold; the one on the last reel gives its colour to the free games, whose wins are multiplied. The kit plays
// it by content/1009/game.json; `KSJ_Effects` adds the rest.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/ksj/effects.h"
#include "slot_games/ksj/game_data.h"
#include "slot_games/ksj/multiplier.h"
#include "slot_games/ksj/scatter_lights.h"

using KSJ_SSManager = SlotScene;
using KSJ_SlotControl = SlotRound;
using KSJ_RollController = ReelSet;
using KSJ_Roll = Reel;
using KSJ_Main_CheckWin = WinShow;  // with `FreeGames` and `KSJ_Effects`
using KSJ_SpriteAnimationController = Highlights;
using KSJ_FrameAnimationController = Highlights;
using KSJ_InfoWindowUI = SlotInfo;

inline void registerKSJ() {
  registerComponent<KSJ_SSManager>("KSJ_SSManager");
  registerComponent<KSJ_GameData>("KSJ_GameData");
  registerComponent<KSJ_SlotControl>("KSJ_SlotControl");
  registerComponent<KSJ_RollController>("KSJ_RollController");
  registerComponent<KSJ_Main_CheckWin>("KSJ_Main_CheckWin");
  registerComponent<KSJ_Effects>("KSJ_Effects");
  registerComponent<KSJ_MultipleController>("KSJ_MultipleController");
  registerComponent<KSJ_ScatterLoop>("KSJ_ScatterLoop");
}
