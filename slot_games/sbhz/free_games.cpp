/*
 * Wraps each step of the free games with the monkeys before it and the count beside the plate
 * after it.
 */
#include "slot_games/sbhz/free_games.h"

#include "slot/kit/slot_scene.h"
#include "slot/kit/spin_reply.h"
#include "slot_games/sbhz/effects.h"
#include "slot_games/sbhz/roulette.h"

void SBHZ_FreeGames::describe(ClassTable<SBHZ_FreeGames>& table) {
  table.base<FreeGames>().field("roulette", &SBHZ_FreeGames::roulette_).field("effects", &SBHZ_FreeGames::effects_);
}

void SBHZ_FreeGames::Install(SlotScene& scene) {
  opensBarCounter = restoresPlate = countsByItself = false;
  FreeGames::Install(scene);
  roulette_->Install(scene);
}

Routine SBHZ_FreeGames::goOn() {
  const SpinData& last = scene().spin();
  // Taken before FreeGames::goOn() runs. With 10 in all and 4 played, 6 are left; monkeys may
  // come, and the count then goes to 5. At none left the roulette closes.
  const int left = last.total_times - last.now_times;
  if (last.addedTimes > 0) {
    raiseCounter(last.total_times);
    roulette_->SetTime(left);
  }
  if (left > 0) co_await effects_->MonkeyPerform();
  co_await FreeGames::goOn();
  if (left > 0) roulette_->SetTime(left - 1);
  else roulette_->close();
}

Routine SBHZ_FreeGames::beforeBoard() { return roulette_->play(); }

void SBHZ_FreeGames::reset() {
  FreeGames::reset();
  roulette_->close();
}
