// CK, "Laughing Fortune" (1006): five column reels of four that pay 50 lines from both sides. Its free games replace
// whole reels with one symbol. The kit plays it by content/1006/game.json; `CK_Effects` adds the rest.
#pragma once

#include "engine/motion/frame_animation.h"
#include "engine/motion/particles.h"
#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/ck/character.h"
#include "slot_games/ck/effects.h"
#include "slot_games/ck/game_data.h"
#include "slot_games/ck/replacement.h"

using CK_SSManager = SlotScene;
using CK_SlotControl = SlotRound;
using CK_RollController = ReelSet;
using CK_Roll = Reel;
using CK_Main_CheckWin = WinShow;  // with `FreeGames` and `CK_Effects`
using CK_HandselController = CK_ChekcNextReplace;
using CK_UISpriteSwitchAtlas = FrameAnimation;
using CK_UISpriteParticalSwitchAtlas = Particles;
using CK_SpriteAnimationController = Highlights;
using CK_ScatterAniController = Highlights;
using CK_FrameAnimationController = FrameAnimation;  // on the "freeFrame" of each lit cell
using CK_InfoWindowUI = SlotInfo;

inline void registerCK() {
  registerComponent<CK_SSManager>("CK_SSManager");
  registerComponent<CK_GameData>("CK_GameData");
  registerComponent<CK_SlotControl>("CK_SlotControl");
  registerComponent<CK_RollController>("CK_RollController");
  registerComponent<CK_Main_CheckWin>("CK_Main_CheckWin");
  registerComponent<CK_Effects>("CK_Effects");
  registerComponent<CK_ChekcNextReplace>("CK_ChekcNextReplace");
  registerComponent<CK_CKHAHA>("CK_CKHAHA");
}
