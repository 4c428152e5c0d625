/*
 * Writes replies into the user's wallet and counts each such write, so that whoever waits for an
 * answer can compare the count and, if it has moved, ask again rather than keep old money.
 */
#include "models/player/wallet.h"

#include "engine/base/owned.h"
#include "models/player/money.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"

void takeWallet(const JSON& reply) {
  const JSON::Value& told = reply["player"];
  ++user().walletWrites;
  if (told["gold"].exist()) user().player_gold = told["gold"].d();
  if (told["chip"].exist()) user().player_chip = told["chip"].d();
  if (told["gem"].exist()) user().player_gem = told["gem"].d();
}

void takeWallet(const JSON& reply, int asked, std::function<void()> next) {
  // Compared before takeWallet(), which raises the count itself.
  const bool isOld = user().walletWrites != asked;
  takeWallet(reply);
  isOld ? readWallet(user(), std::move(next)) : next();
}

void readWallet(const Tracked& owner, std::function<void()> next) {
  const auto take = [asked = user().walletWrites, next = owned(owner, std::move(next))](int error, const JSON& profile) {
    if (error != 0 || !profile) return next();
    // Asks anew until no write falls between question and answer, or a request fails.
    if (user().walletWrites != asked) return readWallet(user(), next);
    applyMoney(profile, MoneyRule::Profile);
    next();
  };
  global().QOR->webserver->getProfile(user(), user().gid, "", 1, take);
}
