/*
 * Keeps the first-purchase rebate and the gifts for a growing sum of purchases. InitActivity takes
 * both from the store's reply; the player's sum is then asked for separately, and reached() and
 * fill() compare it with the prizes.
 */
#include "models/store/store_activity.h"

#include "engine/base/owned.h"
#include "models/player/user.h"
#include "models/social/mail.h"
#include "session/facade/qor.h"
#include "session/json/decimal.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"

void StoreActivity::InitActivity(const JSON& stores) {
  firstPayRebate = stores["firstPayRebate"].d();
  if (stores["activity"].has("topUpBonus")) accumulate.InitInfo(stores["activity"]["topUpBonus"]);
}

void StoreActivity::receiveCashInEvent(const JSON::Value& activity) const {
  if (activity["topUpBonus"].i() == 1) mail().newMailEvent();
}

bool StoreActivity::offersFirstPayRebate() const {
  return firstPayRebate > 0 && !user().userdata.hasFlag(USERDATA::hasPurchased);
}

void StoreActivityAccumulate::InitInfo(const JSON::Value& topUpBonus) {
  prize_list.clear();
  for (const auto& [_, gift] : topUpBonus["gifts"]) {
    prize_list.push_back({Decimal(gift["threshold"]).floor(), Decimal(gift["gold"]).floor()});
  }
  // New prizes make the known sum stale, so the request below really goes out.
  haveUpdateRecord.hasChanged();
  if (ActivityEnabled()) getTopUpBonusRecords(*this, {});
}

void StoreActivityAccumulate::getTopUpBonusRecords(const Tracked& owner, std::function<void()> next) {
  const auto goOn = owned(owner, std::move(next));
  if (haveUpdateRecord) return goOn();
  global().QOR->webserver->getTopUpBonusRecords(*this, [this, goOn, asked = haveUpdateRecord.now()](int error, const JSON& reply) {
    if (error == 0) {
      haveUpdateRecord.isAsOf(asked);
      // A failed request keeps the last known sum. A negative one counts as 0, which keeps fill()
      // from going below 0.
      nowValue = std::max<std::int64_t>(Decimal(reply["totalPrice"]).floor(), 0);
    }
    goOn();
  });
}

std::size_t StoreActivityAccumulate::reached() const {
  // Relies on rising prices. A sum equal to a price has reached that prize.
  const auto next = std::ranges::find_if(prize_list, [this](const Prize& prize) { return nowValue < prize.price; });
  return static_cast<std::size_t>(next - prize_list.begin());
}

double StoreActivityAccumulate::fill() const {
  const std::size_t next = reached();
  // Also covers an empty list, which would otherwise lead to a division by zero.
  if (next == prize_list.size()) return 1;
  const std::int64_t from = next == 0 ? 0 : prize_list[next - 1].price;  // at most the sum, so below the next price
  const double share = static_cast<double>(nowValue - from) / static_cast<double>(prize_list[next].price - from);
  // With prices of 100, 300, 600 and 1000 and a sum of 200, one prize is reached and half the way
  // to the next is done: (1 + 0.5) / 4 = 0.375.
  return (static_cast<double>(next) + share) / static_cast<double>(prize_list.size());
}
