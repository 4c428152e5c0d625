// CLFL, "Cloud Pavilion" (1024): five column reels that pay 243 ways. Each bet level opens one more gable, and only
// the reels below open ones show wilds. The kit plays it by content/1024/game.json; `CLFL_Effects` adds the rest.
#pragma once

#include "engine/motion/frame_animation.h"
#include "slot/kit/free/retrigger_card.h"
#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/drops.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/clfl/character.h"
#include "slot_games/clfl/effects.h"
#include "slot_games/clfl/gables.h"
#include "slot_games/clfl/remind_tip.h"

using CLFL_SSManager = SlotScene;
using CLFL_GameData = SpinParser;
using CLFL_SlotControl = SlotRound;
using CLFL_RollController = ReelSet;
using CLFL_Roll = Reel;               // its `easeSpeed` is the CLFL_TweenNum
using CLFL_Main_CheckWin = WinShow;  // with `FreeGames`
using CLFL_SpriteAnimationController = Highlights;
using CLFL_SpriteAnimation = FrameAnimation;
using CLFL_DownAniController = Drops;
using CLFL_RetriggerManager = RetriggerCard;
using CLFL_InfoWindowUI = SlotInfo;

inline void registerCLFL() {
  registerComponent<CLFL_SSManager>("CLFL_SSManager");
  registerComponent<CLFL_GameData>("CLFL_GameData");
  registerComponent<CLFL_SlotControl>("CLFL_SlotControl");
  registerComponent<CLFL_RollController>("CLFL_RollController");
  registerComponent<CLFL_Main_CheckWin>("CLFL_Main_CheckWin");
  registerComponent<CLFL_Effects>("CLFL_Effects");
  registerComponent<CLFL_GableManager>("CLFL_GableManager");
  registerComponent<CLFL_RemindTipFadeOut>("CLFL_RemindTipFadeOut");
  registerComponent<CLFL_UISpriteAniSwitchAtlas>("CLFL_UISpriteAniSwitchAtlas");
}
