// EBWL, "Tumbling Tiles" (1018): nine tiles fall run after run, beside a pay table with marks. See README.md.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/ebwl/check_win.h"
#include "slot_games/ebwl/pay_board.h"
#include "slot_games/ebwl/scene.h"
#include "slot_games/ebwl/tiles.h"

using EBWL_SlotControl = SlotRound;
using EBWL_InfoWindowUI = SlotInfo;
using EBWL_MJTweenIDX = EBWL_MJController;                 // `drop`
using EBWL_SpriteAnimationController = EBWL_MJController;  // `shine` and `turnAway`
using EBWL_TotalWinLabelController = EBWL_Main_CheckWin;
using EBWL_DoubleRunController = EBWL_PayOutObjController;
using EBWL_BombAniController = EBWL_PayOutObjController;  // `CheckDifferentToShow`
using EBWL_SpriteAnimation = EBWL_PayItem;                // the frame of the first is the large one

inline void registerEBWL() {
  registerComponent<EBWL_SSManager>("EBWL_SSManager");
  registerComponent<EBWL_GameData>("EBWL_GameData");
  registerComponent<EBWL_SlotControl>("EBWL_SlotControl");
  registerComponent<WinShow>("EBWL_WinShow");
  registerComponent<EBWL_MJController>("EBWL_MJController");
  registerComponent<EBWL_Main_CheckWin>("EBWL_Main_CheckWin");
  registerComponent<EBWL_PayOutObjController>("EBWL_PayOutObjController");
  registerComponent<EBWL_PayItem>("EBWL_PayItem");
}
