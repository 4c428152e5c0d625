// S8, "Four Sevens" (1019): four plates of nine cells are spun and paid at once. See README.md.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/s8/cabinet.h"
#include "slot_games/s8/check_win.h"
#include "slot_games/s8/roll_controller.h"
#include "slot_games/s8/scene.h"

using S8_SlotControl = SlotRound;
using S8_InfoWindowUI = SlotInfo;
using S8_Roll = Reel;
using S8_FrameAnimationController = S8_Cabinet;  // `OpenFrame`
using S8_SetAny7Pos = S8_Main_CheckWin;          // its labels centre themselves

inline void registerS8() {
  registerComponent<S8_SSManager>("S8_SSManager");
  registerComponent<S8_GameData>("S8_GameData");
  registerComponent<S8_SlotControl>("S8_SlotControl");
  registerComponent<WinShow>("S8_WinShow");
  registerComponent<S8_RollController>("S8_RollController");
  registerComponent<S8_Cabinet>("S8_Cabinet");
  registerComponent<S8_Main_CheckWin>("S8_Main_CheckWin");
}
