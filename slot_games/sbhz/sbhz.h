// SBHZ, "Monkey Mischief" (1022): three column reels of three that pay five lines. A reel that shows the whole monkey
// is locked for the round; a roulette then draws the number of free games and their one fruit. The kit plays it by
// content/1022/game.json.
#pragma once

#include "engine/motion/timeline.h"
#include "slot/kit/free/free_games.h"
#include "slot/kit/info/slot_info.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/sbhz/effects.h"
#include "slot_games/sbhz/game_data.h"
#include "slot_games/sbhz/locked_reels.h"
#include "slot_games/sbhz/roll_controller.h"
#include "slot_games/sbhz/roulette.h"
#include "slot_games/sbhz/wheel_run.h"

// The bar is not told of the base game's music, so that goes on through a big win.
class SBHZ_SSManager : public SlotScene {
public:
  static void describe(ClassTable<SBHZ_SSManager>& table) { table.base<SlotScene>(); }

protected:
  void beforeBar() override { setup.bar.commonGameHaveBGM = false; }
};

using SBHZ_SlotControl = SlotRound;
using SBHZ_Roll = Reel;  // with its `MonkeyFeed`
using SBHZ_RouRoll = Reel;
using SBHZ_ArrowTrigger = WheelRun;  // which knows the segment under the arrow
using SBHZ_Main_CheckWin = WinShow;  // with `SBHZ_Effects`
using SBHZ_FreeGameTimeController = SBHZ_RouletteController;
using SBHZ_FreeGameCardPlayer = FreeGames;          // the board before them
using SBHZ_ScoreController = FreeGames;             // and that behind them
using SBHZ_BGSelect = Timeline;                     // of each piece of scenery
using SBHZ_StarAni = Timeline;                      // of the wheel's lamps
using SBHZ_SpriteAnimationController = Highlights;  // with `SBHZ_WildBGAni`
using SBHZ_FrameAnimationController = Highlights;
using SBHZ_InfoWindowUI = SlotInfo;

inline void registerSBHZ() {
  registerComponent<SBHZ_SSManager>("SBHZ_SSManager");
  registerComponent<SBHZ_GameData>("SBHZ_GameData");
  registerComponent<SBHZ_SlotControl>("SBHZ_SlotControl");
  registerComponent<SBHZ_RollController>("SBHZ_RollController");
  registerComponent<SBHZ_Main_CheckWin>("SBHZ_Main_CheckWin");
  registerComponent<SBHZ_Effects>("SBHZ_Effects");
  registerComponent<SBHZ_RouletteController>("SBHZ_RouletteController");
  registerComponent<SBHZ_WildBGAni>("SBHZ_WildBGAni");
}
