// The scene of IG. It shows the machine before it paints the last plate, whose coins get their values back.
#pragma once

#include "slot/kit/scene/slot_scene.h"

class IG_SSManager : public SlotScene {
public:
  static void describe(ClassTable<IG_SSManager>& table) { table.base<SlotScene>(); }

  IG_SSManager() { setup.entry = {EntryStep::Answer, EntryStep::StartRound, EntryStep::PaintLastPlate}; }

protected:
  void paintLastPlate(const JSON& entry) override;
};
