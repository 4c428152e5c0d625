// What a player adds to an account: further ways to log in, the second password, codes in its place, an agency.
// README.md has the refusals and the sample players.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Accounts : public Domain {
public:
  explicit Accounts(World& world);

  // For the routes that move gold out of reach: whether that is the player's second password or, with protection by
  // SMS, the code that was sent. A player who has neither has no secret that fits.
  bool secretFits(Player& player, const std::string& secret) const;

private:
  JSON bindSign(Call& call);
  JSON bindSocial(Player& player, const std::string& id);
  JSON setSecret(Call& call);
  JSON updateSecret(Call& call);
  JSON protectBySms(Call& call);
  JSON bindAgency(Call& call);

  JSON keepSecret(Player& player, const std::string& mark) const;
  void addSamplePlayers();
};

}  // namespace practice
