/*
 * Registers the six component classes of the double-up, each under a string equal to its class
 * name. The string is not tied to the class, so renaming one leaves the other behind.
 */
#include "slot/gamble/gamble.h"

#include "slot/gamble/gamble_game_controller.h"
#include "slot/gamble/gamble_game_data.h"
#include "slot/gamble/gamble_history.h"
#include "slot/gamble/gamble_payout.h"
#include "slot/gamble/gamble_streak.h"

void registerGamble() {
  registerComponent<Gamble_gameController>("Gamble_gameController");
  registerComponent<Gamble_GameData>("Gamble_GameData");
  registerComponent<Gamble_ParticalController>("Gamble_ParticalController");
  registerComponent<GambleHistory>("GambleHistory");
  registerComponent<GamblePayout>("GamblePayout");
  registerComponent<GambleStreak>("GambleStreak");
}
