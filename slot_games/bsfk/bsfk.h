// BSFK, "Jewel Blast" (1021): groups of gems blast on a board of 7 × 7, run after run. See README.md.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/bsfk/blast.h"
#include "slot_games/bsfk/bonus_round.h"
#include "slot_games/bsfk/check_win.h"
#include "slot_games/bsfk/scene.h"
#include "slot_games/bsfk/tiles.h"
#include "slot_games/bsfk/total_win.h"
#include "slot_games/bsfk/vault.h"

using BSFK_SlotControl = SlotRound;
using BSFK_InfoWindowUI = SlotInfo;
using BSFK_RollController = BSFK_ScaleController;  // its steps are the routines of plate and features
using BSFK_ScaleIDX = BSFK_ScaleController;
using BSFK_ItemAniPlayer = BSFK_ScaleController;    // `step`
using BSFK_BrokenAniPlayer = BSFK_BlastPerform;     // `blastCell`
using BSFK_BrokenSprNameList = BSFK_BlastPerform;   // its templates

inline void registerBSFK() {
  registerComponent<BSFK_SSManager>("BSFK_SSManager");
  registerComponent<BSFK_GameData>("BSFK_GameData");
  registerComponent<BSFK_SlotControl>("BSFK_SlotControl");
  registerComponent<WinShow>("BSFK_WinShow");
  registerComponent<BSFK_ScaleController>("BSFK_ScaleController");
  registerComponent<BSFK_BlastPerform>("BSFK_BlastPerform");
  registerComponent<BSFK_Main_CheckWin>("BSFK_Main_CheckWin");
  registerComponent<BSFK_BonusRound>("BSFK_BonusRound");
  registerComponent<BSFK_BonusRotation>("BSFK_BonusRotation");
  registerComponent<BSFK_TotalWin>("BSFK_TotalWin");
}
