#include "slot/kit/kit.h"

#include "slot/kit/comet.h"
#include "slot/kit/free_choice.h"
#include "slot/kit/free_games.h"
#include "slot/kit/highlights.h"
#include "slot/kit/line_lamps.h"
#include "slot/kit/pay_lines.h"
#include "slot/kit/poker/poker_scene.h"
#include "slot/kit/replay_inset.h"
#include "slot/kit/retrigger_card.h"
#include "slot/kit/ring/big_win_banner.h"
#include "slot/kit/ring/ring_run.h"
#include "slot/kit/show_clips.h"
#include "slot/kit/slot_info.h"
#include "slot/kit/slot_sounds.h"
#include "slot/kit/wild_reels.h"

// Scene, data, round, plate and show are registered by each game, under the names of its family.
void registerSlotKit() {
  registerComponent<BigWinBanner>("BigWinBanner");
  registerComponent<Comet>("Comet");
  registerComponent<FreeChoice>("FreeChoice");
  registerComponent<FreeGames>("FreeGames");
  registerComponent<Highlights>("Highlights");
  registerComponent<LineLamps>("LineLamps");
  registerComponent<PayLines>("PayLines");
  registerComponent<ReplayInset>("ReplayInset");
  registerComponent<RetriggerCard>("RetriggerCard");
  registerComponent<RingRun>("RingRun");
  registerComponent<ShowClips>("ShowClips");
  registerComponent<SlotInfo>("SlotInfo");
  registerComponent<SlotSounds>("SlotSounds");
  registerComponent<WildReels>("WildReels");
  registerPoker();
}
