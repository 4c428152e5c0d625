// The way back into the game in which a login has found the player.
//
// Until he has arrived there, whatever goes wrong doesn't end the session. It leads him elsewhere instead, or else the
// next login would bring him to the same closed door. So does a server that leaves him waiting for too long.
#pragma once

#include "engine/nodes/component.h"

#include <functional>

class WayBack : public Component {
public:
  static constexpr double patience = 120;  // seconds

  static void begin(std::function<void()> failed);  // it is called once
  // False when the player is not on such a way.
  static bool fail();
  static void end();

  void step() override;

private:
  std::function<void()> failed_;
};
