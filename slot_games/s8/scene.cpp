#include "slot_games/s8/scene.h"

#include "engine/text/label.h"
#include "slot_games/s8/roll_controller.h"

void S8_SSManager::describe(ClassTable<S8_SSManager>& table) {
  table.base<SlotScene>()
      .field("sevenCounts", &S8_SSManager::sevenCounts_)
      .field("sevenWins", &S8_SSManager::sevenWins_);
}

S8_RollController& S8_SSManager::slotani() const { return dynamic_cast<S8_RollController&>(plate()); }

void S8_SSManager::afterLobby() {
  SlotScene::afterLobby();
  const JSON::Value& any7 = settings().own["any7"];
  const int steps = static_cast<int>(std::min(sevenCounts_.size(), sevenWins_.size()));
  for (int step = 0; step < steps; ++step) {
    sevenCounts_[step]->setText(std::to_string(any7["from"].i() + step) + (step + 1 == steps ? "+" : ""));
    sevenWins_[step]->setText("×" + formatNumber(any7["pays"][step].d(), "N0"));
  }
}

void S8_SSManager::paintLastPlate(const JSON& entry) {
  plate().show(s8::readPlates(entry["lastReels"], settings()).value_or(std::vector<int>()));
}
