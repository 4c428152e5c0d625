// QOR_, "Harvest Ring" (1002): five reels of three cells that each roll by themselves, nine lines from both sides, a
// prize for the whole plate, and the ring bonus for three wilds in a row. All that is its own lies in content/1002/.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/ring/inner_reels.h"
#include "slot/kit/ring/ring_bonus.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"

using QOR_SSManager = SlotScene;
using QOR_GameData = SpinParser;
using QOR_SlotControl = SlotRound;
using QOR_RollController = ReelSet;  // each of its cells is a `Reel`
using QOR_Main_CheckWin = WinShow;
using QOR_FG_Control = RingBonus;  // with `RingRun`
using QOR_FG_RollControl = InnerReels;
using QOR_SpriteAnimationController = Highlights;
using QOR_FrameAnimationController = Highlights;
using QOR_InfoWindowUI = SlotInfo;

inline void registerQOR() {
  registerComponent<QOR_SSManager>("QOR_SSManager");
  registerComponent<QOR_GameData>("QOR_GameData");
  registerComponent<QOR_SlotControl>("QOR_SlotControl");
  registerComponent<QOR_RollController>("QOR_RollController");
  registerComponent<QOR_Main_CheckWin>("QOR_Main_CheckWin");
  registerComponent<QOR_FG_Control>("QOR_FG_Control");
  registerComponent<QOR_FG_RollControl>("QOR_FG_RollControl");
}
