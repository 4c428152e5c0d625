// Masters and apprentices. Every player starts with three apprentices and one step of the road to claim.
//
//   {"do": "contribute", "points": 200}   the apprentices bring that much; without a script they do so by themselves
//
// Each new step pushes "UPDATEMENTOR". The code "8888" is a master with four apprentices, "9999" a full one. Only the
// first master brings gems.
//
// Refusals: 201 unknown code, nothing to claim or to quit; 206 has a master, or must still wait; 207 own code;
// 209 full.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Mentors : public Domain {
public:
  explicit Mentors(World& world);

private:
  JSON stateOf(Player& player, const std::string& sampleName = "") const;
  void addRewards(Player& player, const JSON& state) const;
  void addMaster(Player& player, const JSON& state) const;
  void contribute(Player& player, int points);

  JSON getMentor(Call& call);
  JSON apprenticeTo(Call& call);
  JSON claim(Call& call);
  JSON quitMentor(Call& call);
  JSON quitApprentice(Call& call);
};

}  // namespace practice
