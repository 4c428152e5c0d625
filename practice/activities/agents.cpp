/*
 * Makes players agents and shows them a downline taken from the sample. The mark "isAgent" in the
 * player's record decides: appoint sets it, and both the own profile and the downline route read
 * it. One sample agent is added at the start, others are appointed by order.
 */
#include "practice/activities/agents.h"

#include "practice/activities/promotions.h"
#include "practice/activities/times.h"
#include "practice/bank/masters.h"
#include "practice/bank/sample_customers.h"
#include "practice/player/profiles.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

enum Refusal { NoSuchPlayer = 202 };
constexpr const char* sampleAgent = "16501";

}  // namespace

Agents::Agents(World& world) : Domain(world, "agents") {
  Profiles& profiles = world.domain<Profiles>();
  game(Protocol::Request::getDownline, &Agents::downline);
  web("member/takeToAgent", [&pages = world.domain<Promotions>()](Call&) {
    return success({{"registerURL", pages.notice("register")}, {"loginURL", pages.notice("login")}});
  });
  file("agency/agencyData.json", [this, &world](const std::string&, const std::string& sample) {
    return advertises_ ? world.replies.file("config/agency/agencyData.json", sample) : std::nullopt;
  });
  profiles.addToOwnProfile([this](Player& player, const JSON& profile) {
    if (isAgent(player)) profile.Set("isAgent", 1);
  });
  order("agency", [this](const JSON&) {
    advertises_ = true;
    return success();
  });
  order("agent", [this, &profiles](const JSON& order) {
    Player* player = profiles.meantBy(order);
    if (player) appoint(*player);
    return envelope(player ? 0 : NoSuchPlayer);
  });

  // An agent who is already among the players is neither added nor appointed a second time.
  if (players().withGid(sampleAgent)) return;
  // The sample master has to be among the players by now, since his password mark is taken over.
  const std::string passwordMark = players().withGid(SampleCustomers::master)->passwordMark;
  appoint(players().add({.gid = sampleAgent, .account = "agent", .passwordMark = passwordMark, .level = 32}));
}

void Agents::appoint(Player& player) const {
  record(player).Set("isAgent", 1);
  world().domain<Masters>().assign(player, SampleCustomers::master);
}

JSON Agents::downline(Call& call) {
  // Other players get two empty lists, not a refusal.
  if (!isAgent(*call.player)) return success({{"customers", JSON(0)}, {"agents", JSON(0)}});
  const JSON reply = sample(call);
  // The sample gives logins relative to now: -3600 becomes an hour ago.
  for (const char* list : {"customers", "agents"}) countFrom(now(), reply["data"][list], "lastLoginTime");
  return reply;
}

}  // namespace practice
