/*
 * Binds component classes to the names under which layouts find them. One call of registerSlotKit
 * covers the whole list, and it has to come before any layout that uses one of these names is
 * loaded. The string is a key of its own and does not follow the class: if a class is renamed
 * here, its string must stay as it is, or the layouts that hold it no longer find the class.
 */
#include "slot/kit/kit.h"

#include "slot/kit/free/free_choice.h"
#include "slot/kit/free/free_games.h"
#include "slot/kit/free/game_name.h"
#include "slot/kit/free/retrigger_card.h"
#include "slot/kit/free/scatter_comets.h"
#include "slot/kit/info/slot_info.h"
#include "slot/kit/poker/poker_scene.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/reels/wild_reels.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/ring/big_win_banner.h"
#include "slot/kit/ring/ring_run.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/replay_inset.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/comet.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/line_lamps.h"
#include "slot/kit/show/pay_lines.h"
#include "slot/kit/show/show_clips.h"
#include "slot/kit/show/wheel_pointer.h"
#include "slot/kit/show/win_show.h"

// Scene, data, round, plate and show have more names: each game with code of its own registers them under those of its
// family.
void registerSlotKit() {
  registerComponent<SlotScene>("SlotScene");
  registerComponent<SpinParser>("SpinParser");
  registerComponent<SlotRound>("SlotRound");
  registerComponent<ReelSet>("ReelSet");
  registerComponent<WinShow>("WinShow");

  registerComponent<BigWinBanner>("BigWinBanner");
  registerComponent<Comet>("Comet");
  registerComponent<FreeChoice>("FreeChoice");
  registerComponent<FreeGames>("FreeGames");
  registerComponent<GameName>("GameName");
  registerComponent<Highlights>("Highlights");
  registerComponent<LineLamps>("LineLamps");
  registerComponent<PayLines>("PayLines");
  registerComponent<ReplayInset>("ReplayInset");
  registerComponent<RetriggerCard>("RetriggerCard");
  registerComponent<RingRun>("RingRun");
  registerComponent<ScatterComets>("ScatterComets");
  registerComponent<ShowClips>("ShowClips");
  registerComponent<SlotInfo>("SlotInfo");
  registerComponent<SlotSounds>("SlotSounds");
  registerComponent<WheelPointer>("WheelPointer");
  registerComponent<WildReels>("WildReels");
  // The poker classes have their own list in poker_scene.cpp; a new one is added there, not here.
  registerPoker();
}
