// The scene of the four plates: the way by which their classes reach each other.
#pragma once

#include "slot/kit/scene/slot_scene.h"
#include "slot_games/s8/game_data.h"

class S8_RollController;

class S8_SSManager : public SlotScene {
public:
  static void describe(ClassTable<S8_SSManager>& table) { table.base<SlotScene>(); }

  const s8::Spin& plates() const { return dynamic_cast<S8_GameData&>(data()).plates(); }
  S8_RollController& slotani() const;

protected:
  void paintLastPlate(const JSON& entry) override;
};
