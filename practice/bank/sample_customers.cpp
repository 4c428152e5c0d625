/*
 * Creates the bank's sample players once and fills the saver's safe; the saver must already exist,
 * since the new players take over her password mark.
 */
#include "practice/bank/sample_customers.h"

#include "practice/bank/masters.h"
#include "practice/player/profiles.h"

namespace practice {

SampleCustomers::SampleCustomers(World& world) : Domain(world, "sampleCustomers") {
  // The bankrupt player stands for the whole set: if he is there, the saver's safe isn't filled
  // again either.
  if (players().withGid(bankrupt)) return;
  Player& anna = *players().withGid(saver);
  anna.ledger.safe = 250000;
  const auto add = [&](const char* gid, const char* account, Ledger ledger = {}) -> Player& {
    return players().add({.gid = gid, .account = account, .passwordMark = anna.passwordMark, .ledger = ledger});
  };
  world.domain<Profiles>().setTel(add(bankrupt, "emil", {.wallet = {}}), "84_0912340016");
  add(master, "Kwan", {.wallet = {.gold = 1e11}});
  world.domain<Masters>().assign(add(apprentice, "fay"), master);
  add(careful, "gus");
}

}  // namespace practice
