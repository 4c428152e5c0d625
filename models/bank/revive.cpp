/*
 * Keeps the limits on relief grants and fetches the grants. The daily maximum comes from the VIP
 * rule at the first login; the number taken and the next time come from the server, through
 * `takeState`. `getRevive` checks these before it asks, and answers once the wallet has been taken
 * from the reply.
 */
#include "models/bank/revive.h"

#include "engine/base/owned.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "shell/root/global.h"

Revive& revive() { return *global().QOR->service<Revive>(); }

void Revive::onFirstLogin(std::function<void()> done) {
  maxCount = user().vipRule().reviveMaxTime;
  getReviveState(*this, {});
  done();
}

bool Revive::isDue() const { return qor.timestamp() >= nextGetTime; }

void Revive::takeState(const JSON& reply) {
  if (reply["takeCount"].exist()) nowCount = reply["takeCount"].i();
  if (reply["nextTime"].exist()) nextGetTime = reply["nextTime"].i();
}

void Revive::getReviveState(const Tracked& owner, std::function<void()> next) {
  const auto answer = owned(owner, std::move(next));
  qor.Request(*this, Protocol::Request::getReviveTime, {}, [this, answer](int error, const JSON& reply) {
    // On failure both become -1: any server time is then due, and a negative maximum means no
    // limit, so `getRevive` will ask the server.
    if (error == 0) takeState(reply);
    else nextGetTime = maxCount = -1;
    answer();
  });
}

void Revive::getRevive(const Tracked& owner, TakeGrant next) {
  const TakeGrant answer = owned(owner, std::move(next));
  if (!isDue() || !hasGrantsLeft()) return answer(notNow, 0, 0);
  const auto take = [this, answer, asked = user().walletWrites](int error, const JSON& reply) {
    if (error < 0) return qor.error_callback();
    // Taken before the error is looked at, so a refusal can also bring the count and time up to
    // date.
    takeState(reply);
    if (error != 0) return answer(error, 0, 0);
    takeWallet(reply, asked, [=] { answer(0, reply["delta"]["gold"].l(), reply["delta"]["chip"].l()); });
  };
  qor.Request(*this, Protocol::Request::getRevive, {}, take);
}
