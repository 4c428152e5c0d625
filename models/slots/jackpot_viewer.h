// Moves the shown jackpots (jackpot.h) a little in every frame. It sits on the persistent root and runs from `Install`,
// which the top bar calls, until the session ends.
#pragma once

#include "engine/nodes/component.h"

class Jackpot;

class JackpotViewer : public Component {
public:
  // Begins with the values of the login, unless newer ones have come.
  void Install();
  void StopJP();
  void CheckJpIsUp();
  // Otherwise a push starts and drops the values of the player's room only.
  void setShowAllRoom(bool all) { showAllRoom_ = all; }

  void step() override;

private:
  Ref<Jackpot> model_;  // while it runs
  bool showAllRoom_ = true;
  double lastUpdateTime_ = 0;
};

JackpotViewer& jackpotViewer();
