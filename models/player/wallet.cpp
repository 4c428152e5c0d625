#include "models/player/wallet.h"

#include "engine/base/owned.h"
#include "models/player/money.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"

void readWallet(const Tracked& owner, std::function<void()> next) {
  const auto take = [next = owned(owner, std::move(next))](int error, const JSON& profile) {
    if (error != 0 || !profile) return;
    applyMoney(profile, MoneyRule::Profile);
    next();
  };
  global().QOR->webserver->getProfile(user(), user().gid, "", 1, take);
}
