// ATT, "High or Low Poker" (1025): video poker from a pair of tens up, with a gamble of its own. See README.md.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/poker/poker_table.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/att/check_win.h"
#include "slot_games/att/gamble.h"
#include "slot_games/att/game_data.h"
#include "slot_games/att/pay_board.h"
#include "slot_games/att/scene.h"
#include "slot_games/att/state_bar.h"

using ATT_CheckHold = poker::CheckHold;
using ATT_SlotControl = SlotRound;  // with `PokerDraw` and `StopOnHand`
using ATT_PokerController = PokerTable;
using ATT_BetsController = ATT_SSManager;  // `ClickBet`
using ATT_InfoWindowUI = SlotInfo;

inline void registerATT() {
  registerComponent<ATT_SSManager>("ATT_SSManager");
  registerComponent<ATT_GameData>("ATT_GameData");
  registerComponent<ATT_SlotControl>("ATT_SlotControl");
  registerComponent<WinShow>("ATT_WinShow");
  registerComponent<ATT_Main_CheckWin>("ATT_Main_CheckWin");
  registerComponent<ATT_HoldCard>("ATT_HoldCard");
  registerComponent<ATT_StateBarController>("ATT_StateBarController");
  registerComponent<ATT_GambleController>("ATT_GambleController");
  registerComponent<ATT_GambleFrame>("ATT_GambleFrame");
}
