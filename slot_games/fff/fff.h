// FFF, "Golden Eights" (1004): three cards on one line, in which each eight triples the win. See README.md.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/replay_inset.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/fff/bonus_tip.h"
#include "slot_games/fff/check_win.h"
#include "slot_games/fff/pay_row.h"
#include "slot_games/fff/poker_controller.h"
#include "slot_games/fff/remind_tip.h"
#include "slot_games/fff/scene.h"
#include "slot_games/fff/wild_controller.h"

using FFF_SlotControl = SlotRound;
using FFF_InfoWindowUI = SlotInfo;
using FFF_888Controller = FFF_Main_CheckWin;  // `FFFPerform`
using FFF_3WildWinLabelSetting = FFF_WildController;
using FFF_BetAndWinFrameSet = ReplayInset;  // the bar's frames stay, and the machine makes room
using FFF_CheckBonusTip = FFF_BonusTip;     // `step`

inline void registerFFF() {
  registerComponent<FFF_SSManager>("FFF_SSManager");
  registerComponent<FFF_GameData>("FFF_GameData");
  registerComponent<FFF_SlotControl>("FFF_SlotControl");
  registerComponent<WinShow>("FFF_WinShow");
  registerComponent<FFF_PokerController>("FFF_PokerController");
  registerComponent<FFF_PayRow>("FFF_PayRow");
  registerComponent<FFF_Main_CheckWin>("FFF_Main_CheckWin");
  registerComponent<FFF_WildController>("FFF_WildController");
  registerComponent<FFF_BonusTip>("FFF_BonusTip");
  registerComponent<FFF_RemindTipFadeOut>("FFF_RemindTipFadeOut");
}
