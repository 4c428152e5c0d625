// Lamps that run frame by frame for as long as they are shown. They go on where they stood, and look as the layout says
// until the first step.
#pragma once

#include "shell/lights/chase_lights.h"

class SwitchLights : public ChaseLights {
public:
  SwitchLights() : ChaseLights(0) {}
  static void describe(ClassTable<SwitchLights>& table) { table.base<ChaseLights>(); }

  void PlayLight();  // one step
  void step() override;

private:
  float addTime_ = 0;  // since the last step
  int addNum_ = 0;     // the position
};
