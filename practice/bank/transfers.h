// Gold sent between players. The sender pays a fee, by the sales levels of both.
//
// A launch is finished at once, and the receiver gets the push "TRANSFER". Only `SampleCustomers::careful` must agree
// first, and whoever is offered gold by the sample master: until then gold and fee are held in the sender's ledger. A
// cancel gives both back; so does the time-out after ten minutes, with the push "UPDATEASSET".
#pragma once

#include <vector>

#include "practice/core/domain.h"

namespace practice {

class Transfers : public Domain {
public:
  explicit Transfers(World& world);

  // A whole transfer without secret or fee, for sample players. False when the sender hasn't that much.
  bool give(Player& sender, Player& receiver, std::int64_t gold);
  // One that the receiver must agree to. The sample master then sends it on, two seconds later.
  void offer(Player& sender, const Player& receiver, std::int64_t gold);

private:
  JSON launch(Call& call);
  JSON agree(Call& call);
  JSON sendOn(Call& call);
  JSON callOff(Call& call);
  JSON sentToday(Call& call);
  JSON list(const Call& call, bool pending) const;

  std::int64_t feeFor(Player& sender, Player& receiver, std::int64_t gold) const;
  JSON open(Player& sender, const Player& receiver, std::int64_t gold, std::int64_t fee);
  void finish(const JSON& transfer, const char* state);
  void watchDeadline(const JSON& transfer);

  std::vector<JSON> all() const;  // each lies in the record of its sender
  JSON named(const Call& call) const;
};

}  // namespace practice
