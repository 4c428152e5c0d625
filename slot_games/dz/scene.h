// The scene of DZ. Its last plate comes with the open rows only, and its music plays on through the base game's wins.
#pragma once

#include "slot/kit/reply/plate_reply.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot_games/dz/plates.h"

class DZ_SSManager : public SlotScene {
public:
  static void describe(ClassTable<DZ_SSManager>& table) { table.base<SlotScene>(); }

protected:
  void beforeBar() override { setup.bar.commonGameHaveBGM = false; }

  void paintLastPlate(const JSON& entry) override {
    GameSettings openRows = settings();
    openRows.rows -= dz::lockedRows;
    plate().show({});
    const auto last = readSymbols(entry["lastReels"], openRows);
    if (!last) return;
    std::vector<int> symbols = plate().symbols();
    std::copy_backward(last->begin(), last->end(), symbols.end());
    plate().show(symbols);
  }
};
