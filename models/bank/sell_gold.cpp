/*
 * Checks an amount and passes it to the player's master as a request.
 */
#include "models/bank/sell_gold.h"

#include <utility>

#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"

SellGold& sellGold() { return *global().QOR->service<SellGold>(); }

void SellGold::buyGold(const Tracked& owner, std::int64_t amount, Completion next) {
  // The check makes the cast below lossless: 2147483647 passes, 2147483648 does not.
  if (amount < 1 || !std::in_range<int>(amount)) return next(badAmount, nullptr);
  qor.webserver->transferRequest(owner, qor.user->userdata.masterGID, static_cast<int>(amount), next);
}
