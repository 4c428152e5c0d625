#include "practice/domains.h"

#include "practice/downloads/downloads.h"
#include "practice/login/login.h"
#include "practice/social_network/social_network.h"

namespace practice {

void addDomains(World& world) {
  world.add<Downloads>();
  world.add<Login>();
  world.add<SocialNetwork>();
}

}  // namespace practice
