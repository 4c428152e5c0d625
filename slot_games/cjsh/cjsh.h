// CJSH, "Gold Reels" (1012): five column reels of four that pay 50 lines from the left. Blocks of gold pass on the last
// three and multiply the lines through them; in free games a reel that lands all gold stays so. The kit plays it by
// content/1012/game.json.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/reels/drops.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/cjsh/effects.h"
#include "slot_games/cjsh/game_data.h"
#include "slot_games/cjsh/gold_wheel.h"
#include "slot_games/cjsh/roll_controller.h"

// The last plate of a machine comes back with its gold.
class CJSH_SSManager : public SlotScene {
public:
  static void describe(ClassTable<CJSH_SSManager>& table) { table.base<SlotScene>(); }

protected:
  void paintLastPlate(const JSON& entry) override {
    SlotScene::paintLastPlate(entry);
    auto& reels = dynamic_cast<CJSH_RollController&>(plate());
    if (readSymbols(entry["lastReels"], settings())) reels.GoldCallBack(entry["lastInfo"]["gStrip"].json());
    else reels.showAnyGold();
  }
};

using CJSH_SlotControl = SlotRound;
using CJSH_Roll = Reel;              // with its `CJSH_GoldWheel`
using CJSH_Main_CheckWin = WinShow;  // with `FreeGames` and `CJSH_Effects`
using CJSH_SpriteAnimationController = Highlights;
using CJSH_FrameAnimationController = Highlights;
using CJSH_ScatterAniController = Drops;  // for the jump; the scatter show is that of `Highlights`
using CJSH_InfoWindowUI = SlotInfo;

inline void registerCJSH() {
  registerComponent<CJSH_SSManager>("CJSH_SSManager");
  registerComponent<CJSH_GameData>("CJSH_GameData");
  registerComponent<CJSH_SlotControl>("CJSH_SlotControl");
  registerComponent<CJSH_RollController>("CJSH_RollController");
  registerComponent<CJSH_Main_CheckWin>("CJSH_Main_CheckWin");
  registerComponent<CJSH_Effects>("CJSH_Effects");
  registerComponent<CJSH_GoldWheel>("CJSH_GoldWheel");
}
