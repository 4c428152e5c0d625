// The windows that take their turns when the lobby opens.
//
// Each turn names a common window. One that is a `Greeter` (shell/common/greeter.h) is asked, and the next turn comes
// when it has called back; a window that nobody has registered is skipped. So a room joins by registering its window.
#pragma once

#include "engine/base/ref.h"
#include "shell/common/greeter.h"

#include <span>

struct GreetingTurn {
  const char* window;
  Greeter::Step step;
};
using Greeting = std::span<const GreetingTurn>;

Greeting whilePreparing();
Greeting afterLogin();
Greeting afterAGame();

// It ends where it stands when `owner` is gone; `done` is called after the last turn.
void runGreeting(const Tracked& owner, Greeting turns, std::function<void()> done = {});
