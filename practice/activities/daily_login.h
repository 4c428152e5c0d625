// The daily login reward: seven rising amounts, one a day, and then from the start. A missed day loses nothing.
//
// Refusal: 201 today's is taken already, or the greeting is settled (practice/account/greeting.h).
#pragma once

#include "practice/core/domain.h"

namespace practice {

class DailyLogin : public Domain {
public:
  explicit DailyLogin(World& world);

private:
  JSON info(Call& call);
  JSON take(Call& call);
  bool isDue(Player& player) const;
  int dayOfStreak(Player& player) const;  // from 0
};

}  // namespace practice
