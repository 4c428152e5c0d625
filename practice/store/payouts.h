// Gold that leaves: payouts, the allowance for them, and two players to send gold to. No bank account is kept.
//
// A payout is "Accepted" after 5 s and "Completed" after 15 s; one that names a "receiverGID" then credits that player.
// The gold of a purchase may be cashed out once as much has been bet.
//
//   {"do": "decline"}                 ends the newest open payout as "Denied", and gives gold and fee back
//   {"do": "transfer", "gold": 500}   `dealer` sends that to the player
#pragma once

#include <vector>

#include "practice/core/domain.h"

namespace practice {

class Payouts : public Domain {
public:
  static constexpr const char *dealer = "17001", *wholesaler = "17002";  // of the sales levels 1 and 2

  explicit Payouts(World& world);

private:
  struct Payout {
    Player* player;
    Player* receiver;  // of a gift
    JSON record;
    bool isOpen() const { return record["status"].str() == "Created" || record["status"].str() == "Accepted"; }
  };

  void addSamplePlayers();
  std::vector<JSON> purchasesOf(Player& player) const;  // the completed ones
  JSON allowanceOf(Player& player) const;
  JSON paymentRecords(Call& call);

  JSON createPayout(Call& call);
  void moveOn(const Payout& payout, const std::string& status);
  JSON declineNewest(const JSON& order);
  JSON transfer(const JSON& order);

  std::vector<Payout> payouts_;
};

}  // namespace practice
