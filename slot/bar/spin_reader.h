// A game's data class, as the control bar knows it.
#pragma once

#include "session/json/json.h"

#include <functional>

// Each of the two calls `next` when it is done; not at all for a reply that it refuses.
class SpinReader {
public:
  virtual ~SpinReader() = default;
  virtual void spinCallBack(const JSON& reply, std::function<void()> next) = 0;
  virtual void InitMainData(double lineBet, const JSON& spinResult, std::function<void()> next) = 0;
};
