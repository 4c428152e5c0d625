// The agency: its advert, and the downline of an agent. The account "agent" (password "practice") is one, with a
// mentor, twelve customers and three agents.
//
//   {"do": "agency"}   the advert's configuration is there; under a script it is missing until then
//   {"do": "agent"}    the player has that downline too, and is an agent from the next profile on
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Agents : public Domain {
public:
  explicit Agents(World& world);

private:
  void appoint(Player& player) const;
  bool isAgent(Player& player) const { return record(player)["isAgent"].i() == 1; }
  JSON downline(Call& call);

  bool advertises_ = !scripted();
};

}  // namespace practice
