/*
 * Moves gold between the wallet and the safe box, and keeps the balance that the server last told.
 * Both moves claim `state_` and end in `afterMove`, which frees it. A deposit has the credit taken
 * out of the game first, so a failed one must put it back; a withdrawal asks right away, and a
 * failed one has nothing to undo.
 */
#include "models/bank/bank.h"

#include "engine/base/owned.h"
#include "models/bank/game_credit.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"

Bank& bank() { return dynamic_cast<Bank&>(*global().QOR->bank); }

void Bank::onFirstLogin(std::function<void()> done) {
  askBalance(*this, {});
  done();
}

void Bank::askBalance(const Tracked& owner, std::function<void()> next) {
  const auto answer = owned(owner, std::move(next));
  qor.webserver->SafeGoldState(*this, qor.user->gid, [this, answer](int error, const JSON& reply) {
    if (error == 0) takeBalance(reply);
    answer();
  });
}

void Bank::takeBalance(const JSON& reply) {
  // A reply without the balance changes nothing, and `hasBalance_` does not become true by it.
  if (!reply["safeGold"].exist()) return;
  goldInCase = reply["safeGold"].l();
  hasBalance_ = true;
}

void Bank::deposit(const Tracked& owner, std::int64_t gold, Completion next) {
  if (std::exchange(state_, STATE::LOADING) == STATE::LOADING) return;
  GameCredit::checkPlayerState(*this, [this, gold, answer = owned(owner, std::move(next))] {
    // `afterMove` is called only when the credit is out, so `asked` includes the wallet writes of
    // that step.
    qor.webserver->SafeGoldDeposit(*this, qor.user->gid, gold, afterMove(true, answer));
  });
}

void Bank::withdrawals(const Tracked& owner, std::int64_t gold, const std::string& pwd, Completion next) {
  if (std::exchange(state_, STATE::LOADING) == STATE::LOADING) return;
  qor.webserver->SafeGoldWithdrawals(*this, qor.user->gid, gold, pwd, afterMove(false, owned(owner, std::move(next))));
}

Completion Bank::afterMove(bool wasCashedOut, Completion next) {
  return [=, this, asked = user().walletWrites](int error, const JSON& reply) {
    // Freed before `next` runs, so that `next` may start another move.
    state_ = STATE::IDLE;
    const auto answer = std::bind_front(next, error, reply);
    if (error == 0) {
      takeBalance(reply);
      GameCredit::retunPlayerAsset(*this, reply, asked, answer);
    } else if (wasCashedOut) {
      GameCredit::moveWalletIn(*this, answer);
    } else {
      answer();
    }
  };
}
