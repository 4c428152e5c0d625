// The gold bar: a spin takes its event's bet in gems and draws a row of the paytable. "betlevel" counts the events of
// replies/goldBar.json from 0. Gold and chips go into the wallet; pieces are not kept.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class GoldBar : public Domain {
public:
  explicit GoldBar(World& world);

private:
  JSON spin(Call& call);
  JSON gemGames() const;
};

}  // namespace practice
