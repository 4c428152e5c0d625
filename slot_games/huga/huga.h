// HUGA, "Stone Age Drums" (1502): fifteen cells that each roll by themselves, 25 lines from both sides, a prize for the
// whole plate, and the ring bonus. The kit plays it by content/1502/game.json; `HUGA_GroupShow` tells its wins.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/ring/inner_reels.h"
#include "slot/kit/ring/ring_bonus.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/huga/group_show.h"
#include "slot_games/huga/side_characters.h"
#include "slot_games/huga/wild_change.h"

using HUGA_SSManager = SlotScene;
using HUGA_GameData = SpinParser;  // with `groupPrizes`
using HUGA_SlotControl = SlotRound;
using HUGA_RollController = ReelSet;
using HUGA_Roll = Reel;
using HUGA_Main_CheckWin = WinShow;  // with `HUGA_GroupShow` and `BigWinBanner`
using HUGA_FG_Control = RingBonus;
using HUGA_FG_RollControl = InnerReels;
using HUGA_SpriteAnimationController = Highlights;
using HUGA_InfoWindowUI = SlotInfo;

inline void registerHUGA() {
  registerComponent<HUGA_SSManager>("HUGA_SSManager");
  registerComponent<HUGA_GameData>("HUGA_GameData");
  registerComponent<HUGA_SlotControl>("HUGA_SlotControl");
  registerComponent<HUGA_RollController>("HUGA_RollController");
  registerComponent<HUGA_Main_CheckWin>("HUGA_Main_CheckWin");
  registerComponent<HUGA_GroupShow>("HUGA_GroupShow");
  registerComponent<HUGA_WildChangeAni>("HUGA_WildChangeAni");
  registerComponent<HUGA_ShowLRAni>("HUGA_ShowLRAni");
  registerComponent<HUGA_FG_Control>("HUGA_FG_Control");
  registerComponent<HUGA_FG_RollControl>("HUGA_FG_RollControl");
}
