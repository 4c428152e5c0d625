// The windows that belong to a win, as far as the celebrations know them. They live in rooms further down, which derive
// their components from these classes; without one there is nothing to show.
#pragma once

#include "engine/nodes/component.h"
#include "session/json/json.h"

#include <functional>

// Offers to save and share a picture of the win.
class ShareCard : public Component {
public:
  virtual void Install() {}
  virtual void Init() {}  // asks whether sharing is on
  // `type`: 0 super win, 1 mega win, from 2 on jackpots. `direct` is 1 when the game is shown upright.
  virtual void Open(bool /*pos*/, int /*type*/, std::int64_t /*score*/, int /*direct*/) {}
  virtual void Close() {}
};

// Shows what the player has got: a new level, a gift.
class RewardWindow : public Component {
public:
  // It closes after `showTime` seconds, or stays for a time below 0; then `callback` is called.
  virtual void OpenWindow(const JSON& data, double showTime, std::function<void(bool)> callback, bool skip) = 0;
};
