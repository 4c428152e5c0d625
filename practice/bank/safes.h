// The safe box. Gold goes in from the wallet, and comes out against the player's secret.
//
// The order "player" (profiles.h) fills it: {"do": "player", "safe": 5000}.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Safes : public Domain {
public:
  explicit Safes(World& world);

private:
  JSON balance(Call& call);
  JSON deposit(Call& call);
  JSON withdraw(Call& call);
};

}  // namespace practice
