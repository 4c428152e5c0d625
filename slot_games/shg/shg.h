// SHG, "Dragon Ring" (1008): fifteen cells that each roll by themselves, nine lines from both sides, a prize for the
// whole plate, and a ring bonus of 24 cells with a dragon. The kit plays it by content/1008/game.json.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/ring/inner_reels.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/shg/dragon.h"
#include "slot_games/shg/line_show.h"

using SHG_SSManager = SlotScene;
using SHG_GameData = SpinParser;
using SHG_SlotControl = SlotRound;
using SHG_RollController = ReelSet;
using SHG_Roll = Reel;
using SHG_Main_CheckWin = WinShow;  // with `SHG_LineShow` and `BigWinBanner`
using SHG_FG_RollControl = InnerReels;
using SHG_SpriteAnimationController = Highlights;
using SHG_FrameAnimationController = Highlights;
using SHG_InfoWindowUI = SlotInfo;
// The SHG_WildDragonAnimation is the dragon on the layout's "bonus_board".

inline void registerSHG() {
  registerComponent<SHG_SSManager>("SHG_SSManager");
  registerComponent<SHG_GameData>("SHG_GameData");
  registerComponent<SHG_SlotControl>("SHG_SlotControl");
  registerComponent<SHG_RollController>("SHG_RollController");
  registerComponent<SHG_Main_CheckWin>("SHG_Main_CheckWin");
  registerComponent<SHG_LineShow>("SHG_LineShow");
  registerComponent<SHG_FG_Control>("SHG_FG_Control");
  registerComponent<SHG_FG_RollControl>("SHG_FG_RollControl");
}
