// What rooms above the slot games know of the control bar: a window that starts a replay wants to hear of its end.
//
//   global().slotBtnController->get<ReplayExit>()->onReplayExitDoEvent = [](bool entry) { … };
#pragma once

#include "engine/base/event.h"

class ReplayExit {
public:
  virtual ~ReplayExit() = default;

  // Set before the game's scene loads, and called once. `entry`: the player wants to play that game now.
  Hook<void(bool entry)> onReplayExitDoEvent;
};
