// The social network: signing in, pictures, and what players share.
//
// Everybody gets in by name alone, and gets an id worked out from it, the same one each time. Only "refused" does not.
#pragma once

#include "practice/core/domain.h"

namespace practice {

class SocialNetwork : public Domain {
public:
  explicit SocialNetwork(World& world);

private:
  JSON signIn(Call& call);
  std::optional<std::string> read(const std::string& path) const;

  std::string id_;  // of who has signed in last
};

}  // namespace practice
