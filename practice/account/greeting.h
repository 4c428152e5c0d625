// Whether the lobby greets its players with card, agency question and daily reward.
//
//   {"do": "greeting"}                 it does
//   {"do": "greeting", "settled": 1}   all players have been through it, and have taken today's reward
//
// Under a script it is settled until that order, so that scripts about other things don't meet it.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Greeting : public Domain {
public:
  explicit Greeting(World& world);

  bool isSettled() const { return isSettled_; }

private:
  bool isSettled_ = scripted();
};

}  // namespace practice
