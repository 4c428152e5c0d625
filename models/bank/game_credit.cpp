#include "models/bank/game_credit.h"

#include "engine/base/owned.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "models/slots/slot.h"
#include "models/tables/plugin_game.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"

namespace {

using State = UserService::USERSTATE;

void move(bool isBuyIn, const GameCredit::Next& next, const std::string& cause) {
  QOR& qor = *global().QOR;
  const auto moved = [&qor, next, cause](int error, const auto&...) {
    if (error == 0) next();
    else if (cause.empty()) qor.error_callback();
    else qor.errorMsg_callback(cause);
  };
  const State state = user().getUserState();
  if (state == State::OTHER_LOBBY || state == State::OTHER_PLAYING) pluginGame().allBuyGame(qor, isBuyIn, moved);
  else if (isBuyIn ? user().isAtMachine() : state == State::SLOT_MAC) slot().MacAllBuy(qor, isBuyIn, moved);
  else next();
}

}  // namespace

void GameCredit::checkPlayerState(const Tracked& owner, Next next) { move(false, owned(owner, std::move(next)), ""); }

void GameCredit::retunPlayerAsset(const Tracked& owner, const JSON& reply, Next next) {
  takeWallet(reply);
  moveWalletIn(owner, std::move(next));
}

void GameCredit::moveWalletIn(const Tracked& owner, Next next, const std::string& cause) {
  move(true, owned(owner, std::move(next)), cause);
}
