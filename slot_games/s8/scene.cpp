/*
 * Shows the plate of the last reply; one that can't be read becomes an empty list, which
 * S8_RollController::show() fills by chance.
 */
#include "slot_games/s8/scene.h"

#include "slot_games/s8/roll_controller.h"

S8_RollController& S8_SSManager::slotani() const { return dynamic_cast<S8_RollController&>(plate()); }

void S8_SSManager::paintLastPlate(const JSON& entry) {
  plate().show(s8::readPlates(entry["lastReels"], settings()).value_or(std::vector<int>()));
}
