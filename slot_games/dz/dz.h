// DZ, "Rising Tower" (1011): five column reels that pay ways. A reel full of wilds stays for a respin, and in free
// games balls open up to three more rows. The kit plays it by content/1011/game.json; `DZ_Effects` adds the rest.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/dz/effects.h"
#include "slot_games/dz/game_data.h"
#include "slot_games/dz/row_locks.h"
#include "slot_games/dz/scene.h"
#include "slot_games/dz/side_lights.h"
#include "slot_games/dz/wild_locks.h"

using DZ_SlotControl = SlotRound;
using DZ_RollController = ReelSet;
using DZ_Roll = Reel;
using DZ_Main_CheckWin = WinShow;                 // with `FreeGames`, whose looks are the DZ_BGLoopController
using DZ_SpriteAnimationController = Highlights;  // also the DZ_FrameController
using DZ_LineGoUp = DZ_UnLockController;
using DZ_InfoWindowUI = SlotInfo;

inline void registerDZ() {
  registerComponent<DZ_SSManager>("DZ_SSManager");
  registerComponent<DZ_GameData>("DZ_GameData");
  registerComponent<DZ_SlotControl>("DZ_SlotControl");
  registerComponent<DZ_RollController>("DZ_RollController");
  registerComponent<DZ_Main_CheckWin>("DZ_Main_CheckWin");
  registerComponent<DZ_Effects>("DZ_Effects");
  registerComponent<DZ_UnLockController>("DZ_UnLockController");
  registerComponent<DZ_WildLockController>("DZ_WildLockController");
  registerComponent<DZ_LightController>("DZ_LightController");
}
