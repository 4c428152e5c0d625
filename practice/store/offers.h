// Special packs, the rebate on a first purchase, and gifts for the sum of all purchases.
//
// Under a script there is none of this until it is ordered. In the samples "expiresIn" counts seconds from now; the
// sample "odd" of "transaction/getTradeStores" adds packs that must not be seen. Posters are drawn from posters.xml.
//
//   {"do": "offers"}     switches it all on; given before the login
//   {"do": "newGift"}    adds a pack, and tells all players
#pragma once

#include <map>

#include "practice/core/domain.h"

namespace practice {

class Offers : public Domain {
public:
  explicit Offers(World& world);

  JSON buy(Call& call);  // an order that names a "pid"
  // For an order that has just been paid: adds the rebate to its record, and credits the gifts that it has reached.
  // Gives the "activity" of its push.
  JSON reward(Player& player, const JSON& record);

private:
  JSON list() const;
  int used(Player& player, const std::string& pid) const;
  double totalPrice(Player& player) const;
  JSON productsUsed(Call& call);
  JSON newGift();
  std::optional<std::string> poster(const std::string& path);

  bool isOn_;
  std::string sample_;  // as it was last served
  int newGifts_ = 0;
  std::map<std::string, std::string> posters_;  // drawn
};

}  // namespace practice
