/*
 * Passes a player's wish for gold to his master and, for the sample master, turns it into a
 * transfer. Each request is a document in the master's own record, keyed by a number, so listing
 * and dropping work on the caller's list alone. Requests to the sample master are answered by a
 * timer, which removes the request and hands over to Transfers.
 */
#include "practice/bank/masters.h"

#include "practice/bank/sample_customers.h"
#include "practice/bank/transfers.h"
#include "practice/player/profiles.h"

namespace practice {
namespace {

enum Refusal { NoSuchRequest = 201, NoSuchPlayer = 202, NotPossible = 210 };

constexpr double secondsToOffer = 5;

}  // namespace

Masters::Masters(World& world) : Domain(world, "masters") {
  web("transaction/transferRequest", &Masters::request);
  web("transaction/getTransferRequest", &Masters::listRequests);
  web("transaction/transferRequestCancel", &Masters::dropRequest);
  order("master", &Masters::assignSampleMaster);
  world.domain<Profiles>().addToOwnProfile([this](Player& player, const JSON& profile) {
    const Player* master = players().withGid(record(player)["master"].str());
    if (master) profile.Set("uplineAgent", JSON{{"gid", master->gid}, {"nickname", master->nickname}});
  });
}

// The returned document shares its content with the record, so what callers add or remove there is
// kept. The list is created on first use.
JSON Masters::requestsTo(Player& master) const {
  if (!record(master).has("requests")) record(master).Add("requests", JSON());
  return record(master)["requests"].json();
}

JSON Masters::request(Call& call) {
  Player *player = call.player, *master = players().withGid(call.body["targetGID"].str());
  const std::int64_t gold = call.body["gold"].l();
  if (!player) return envelope(NoSuchPlayer);
  if (!master || master->gid != record(*player)["master"].str() || gold < 1) return envelope(NotPossible);

  // Ids come from a counter that outlives the requests. After 1 and 2 came in and 1 was dropped,
  // the next is 3; counting the list would give 2 again.
  const int number = record(*master)["received"].i() + 1;
  record(*master).Set("received", number);
  const std::string id = std::to_string(number);
  requestsTo(*master).Add(id, JSON{{"id", id}, {"gid", player->gid}, {"nickname", player->nickname}, {"gold", gold},
                                   {"time", static_cast<std::int64_t>(now())}});
  if (master->gid != SampleCustomers::master) return success();
  after(secondsToOffer, [this, player, master, gold, id] {
    // The master may have dropped the request during the five seconds; then nothing is offered.
    if (!requestsTo(*master).has(id)) return;
    requestsTo(*master).Remove(id);
    world().domain<Transfers>().offer(*master, *player, gold);
  });
  return success();
}

JSON Masters::listRequests(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  const JSON list(0);
  for (const auto& [id, request] : requestsTo(*call.player)) list.Add(request);
  return success({{"list", list}});
}

JSON Masters::dropRequest(Call& call) {
  if (!call.player || !requestsTo(*call.player).has(call.body["id"].str())) return envelope(NoSuchRequest);
  requestsTo(*call.player).Remove(call.body["id"].str());
  return success();
}

JSON Masters::assignSampleMaster(const JSON& order) {
  Player* player = world().domain<Profiles>().meantBy(order);
  if (!player) return envelope(NoSuchPlayer);
  assign(*player, SampleCustomers::master);
  return success();
}

}  // namespace practice
