// XX, "Golden Dynasty" (1000): five reels of four cells that each roll by themselves, 50 lines from both sides, and
// free games in which wilds stay. It is the kit as it comes; all that is its own lies in content/1000/.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"

using XX_SSManager = SlotScene;
using XX_GameData = SpinParser;
using XX_SlotControl = SlotRound;
using XX_RollController = ReelSet;
using XX_Roll = Reel;
using XX_Main_CheckWin = WinShow;  // with `FreeGames`; its step "allPlate" is the XX_APController
using XX_SpriteAnimationController = Highlights;
using XX_InfoWindowUI = SlotInfo;

inline void registerXX() {
  registerComponent<XX_SSManager>("XX_SSManager");
  registerComponent<XX_GameData>("XX_GameData");
  registerComponent<XX_SlotControl>("XX_SlotControl");
  registerComponent<XX_RollController>("XX_RollController");
  registerComponent<XX_Main_CheckWin>("XX_Main_CheckWin");
}
