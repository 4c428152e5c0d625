// SML, "Lamp Fair" (1020): a board of two rings of lamps in place of reels, held upright. See README.md.
#pragma once

#include "slot/kit/info/slot_info.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/sml/bowl.h"
#include "slot_games/sml/gamble.h"
#include "slot_games/sml/plate_run.h"
#include "slot_games/sml/scene.h"
#include "slot_games/sml/train.h"

using SML_SlotControl = SlotRound;
using SML_InfoWindowUI = SlotInfo;
using SML_BtnIDX = SML_GroupBtn;            // its place in `groupBtn` is its index
using SML_RatioController = SML_SSManager;  // `NowRatio`

inline void registerSML() {
  registerComponent<SML_SSManager>("SML_SSManager");
  registerComponent<SML_GameData>("SML_GameData");
  registerComponent<SML_SlotControl>("SML_SlotControl");
  registerComponent<WinShow>("SML_WinShow");
  registerComponent<SML_BetController>("SML_BetController");
  registerComponent<SML_GroupBtn>("SML_GroupBtn");
  registerComponent<SML_LightManager>("SML_LightManager");
  registerComponent<SML_PlateLightManager>("SML_PlateLightManager");
  registerComponent<SML_DynamicFrame>("SML_DynamicFrame");
  registerComponent<SML_Train>("SML_Train");
  registerComponent<SML_TreasureBowlLabelController>("SML_TreasureBowlLabelController");
  registerComponent<SML_AudioController>("SML_AudioController");
  registerComponent<SML_Gamble>("SML_Gamble");
}
