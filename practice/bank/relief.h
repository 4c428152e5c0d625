// Grants for players who have lost everything, by "reviveRule" of the system configuration. They are counted for each
// day, with a minute between two. Credit, the safe and gold in pending transfers count as wealth.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Relief : public Domain {
public:
  explicit Relief(World& world);

private:
  JSON grant(Call& call);
  JSON stateOf(Player& player) const;  // {"nextTime", "takeCount"}
};

}  // namespace practice
