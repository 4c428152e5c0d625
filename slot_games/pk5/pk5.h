// PK5, "Five Card Draw" (1023): video poker with a joker, from a pair of jacks up, and a royal flush that pays by the
// bet level. Its round is that of slot/kit/poker/; its own are the pay board and the shows.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/poker/poker_draw.h"
#include "slot/kit/poker/poker_scene.h"
#include "slot/kit/poker/poker_table.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/pk5/check_win.h"
#include "slot_games/pk5/pay_board.h"

using PK5_SSManager = PokerScene;
using PK5_GameData = PokerData;
using PK5_CheckHold = poker::CheckHold;
using PK5_SlotControl = SlotRound;  // with `PokerDraw` and `StopOnHand`
using PK5_PokerController = PokerTable;
using PK5_InfoWindowUI = SlotInfo;

inline void registerPK5() {
  registerComponent<PK5_SSManager>("PK5_SSManager");
  registerComponent<PK5_GameData>("PK5_GameData");
  registerComponent<PK5_SlotControl>("PK5_SlotControl");
  registerComponent<WinShow>("PK5_WinShow");
  registerComponent<PK5_Main_CheckWin>("PK5_Main_CheckWin");
  registerComponent<PK5_HoldCard>("PK5_HoldCard");
}
