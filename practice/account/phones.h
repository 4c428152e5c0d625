// Phones: codes by SMS, binding a number, and finding accounts and passwords through it. README.md has the refusals.
#pragma once

#include <map>

#include "practice/core/domain.h"

namespace practice {

class Phones : public Domain {
public:
  explicit Phones(World& world);

  // Whether that code was sent to the player's own number, and is still good.
  bool codeFits(Player& player, const std::string& code) const;

private:
  struct Sent {
    std::string tel;
    double time = 0;
  };

  JSON checkNumber(Call& call);
  JSON sendCode(Call& call);
  JSON bind(Call& call);
  JSON findAccounts(Call& call);
  JSON sendPassword(Call& call);

  std::string telOf(Player& player) const;
  std::vector<Player*> ownersOf(const std::string& tel) const;
  int judgeCode(const Player& player, const std::string& tel, const std::string& code) const;
  JSON todays(Player& player, const char* messages) const;

  std::map<std::string, Sent> sent_;  // the last code, by gid
};

}  // namespace practice
