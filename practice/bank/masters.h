// Masters, and the gold that their players ask of them. A request waits in its master's list until he removes it; the
// sample master offers the gold after five seconds, as a transfer that the player must agree to.
//
//   {"do": "master"}   puts the player under the sample master. Given after the login, it shows in his next profile.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Masters : public Domain {
public:
  explicit Masters(World& world);

  void assign(Player& player, const std::string& masterGID) const { record(player).Set("master", masterGID); }

private:
  JSON request(Call& call);
  JSON listRequests(Call& call);
  JSON dropRequest(Call& call);
  JSON assignSampleMaster(const JSON& order);

  JSON requestsTo(Player& master) const;  // by id
};

}  // namespace practice
