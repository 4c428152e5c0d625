/*
 * Ties the tile board, the blast show and the vault door into one scene and decides how fast they
 * play. In a feature the speed chosen on the bar is ignored.
 */
#include "slot_games/bsfk/scene.h"

#include "slot/bar/slot_button_controller.h"
#include "slot/kit/round/slot_round.h"
#include "slot_games/bsfk/blast.h"
#include "slot_games/bsfk/tiles.h"
#include "slot_games/bsfk/vault.h"

void BSFK_SSManager::describe(ClassTable<BSFK_SSManager>& table) {
  table.base<SlotScene>()
      .field("blast", &BSFK_SSManager::blast)
      .field("bonusRotation", &BSFK_SSManager::bonusRotation)
      .field("fastSpeed", &BSFK_SSManager::fastSpeed_);
}

BSFK_ScaleController& BSFK_SSManager::tiles() const { return dynamic_cast<BSFK_ScaleController&>(plate()); }

bool BSFK_SSManager::IsGodSpeed() const { return !round().inFeature() && bar().GodSpeed(); }

// Not the opposite of IsGodSpeed(): with FastSpeed() alone, outside a feature, both are false.
bool BSFK_SSManager::IsNormalSpeed() const { return round().inFeature() || !(bar().GodSpeed() || bar().FastSpeed()); }

void BSFK_SSManager::afterLobby() {
  SlotScene::afterLobby();
  blast->Install(*this);
}

void BSFK_SSManager::onReplay(const JSON& record, ReplayDone done) {
  // An empty list deals chance symbols and ends a roll still under way, before the replay begins.
  plate().show({});
  SlotScene::onReplay(record, std::move(done));
}
