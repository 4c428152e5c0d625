// The platform's shops, and the route that takes their receipts for chips.
//
// A purchase is held until it is consumed, also over a restart. With the sample "deferred" of "billing/buy" it waits
// 10 s for approval first.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Billing : public Domain {
public:
  explicit Billing(World& world);

  // Marks a receipt as credited. Gives 0, or the code with which it is refused.
  int redeem(Player& player, const std::string& productID, const std::string& token) const;

private:
  JSON connect(Call& call) const;
  JSON held(Call& call) const;
  JSON buy(Call& call) const;
  JSON consume(Call& call) const;
  JSON pickUp(Call& call) const;
};

}  // namespace practice
