/*
 * Carries money between the wallet and the game the player is in. Every move waits its turn in the
 * bank's `creditMoves`; then `start` picks the machine or the table by the player's state, and
 * `move` runs `next` or reports the failure. `creditIsOut` is set when a cash-out begins and
 * cleared when a buy-in has ended. `leaveGame` takes its turn in the same queue, so leaving can't
 * overlap a move.
 */
#include "models/bank/game_credit.h"

#include <array>
#include <cmath>

#include "engine/base/owned.h"
#include "models/bank/bank.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "models/slots/slot.h"
#include "models/tables/plugin_game.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"

namespace {

using State = UserService::USERSTATE;

// What a buy-in takes along: tables take no gems.
std::array<double, 3> wholeAmounts() {
  // Fractions don't count: 99.7 gold is 99 here, and a wallet with less than one of each is empty.
  const User& player = user();
  return {std::trunc(player.player_gold), std::trunc(player.player_chip), player.isAtMachine() ? player.player_gem : 0};
}

void start(bool isBuyIn, const Completion& moved) {
  const State state = user().getUserState();
  // A server may refuse more than the wallet holds. Then what is really there goes in, if anything.
  const auto answered = [=, asked = wholeAmounts()](int error, const auto&...) {
    // Only a buy-in refused with a positive error is tried again. Success, negative errors and
    // cash-outs are passed on as they are.
    if (!isBuyIn || error <= 0) return moved(error, nullptr);
    readWallet(bank(), [=] {
      const auto left = wholeAmounts();
      // Say 500 gold was refused and the wallet now reads 300: the buy-in starts again with 300.
      // If that is refused and 300 is still there, the amount was not the reason, and the error
      // goes out. This comparison is what ends the retries.
      if (left == std::array<double, 3>{}) moved(0, nullptr);
      else if (left == asked) moved(error, nullptr);
      else start(true, moved);
    });
  };
  if (state == State::OTHER_LOBBY || state == State::OTHER_PLAYING) pluginGame().allBuyGame(bank(), isBuyIn, answered);
  else if (isBuyIn ? user().isAtMachine() : state == State::SLOT_MAC) slot().MacAllBuy(bank(), isBuyIn, answered);
  else moved(0, nullptr);
}

// Each move takes the wallet as the reply to the one before has left it.
void move(bool isBuyIn, const GameCredit::Next& next, const std::string& cause) {
  bank().creditMoves.take([=](const Turns::Over& ends) {
    if (!isBuyIn) bank().creditIsOut = true;
    start(isBuyIn, [=, over = owned(bank(), ends)](int error, const JSON&) {
      if (isBuyIn) bank().creditIsOut = false;
      if (error == 0) next();
      else if (cause.empty()) global().QOR->error_callback();
      else global().QOR->errorMsg_callback(cause);
      // Comes last, so a move that `next` asks for begins after this one is over.
      over();
    });
  });
}

}  // namespace

void GameCredit::checkPlayerState(const Tracked& owner, Next next) { move(false, owned(owner, std::move(next)), ""); }

bool GameCredit::isOut() { return bank().creditIsOut; }

void GameCredit::retunPlayerAsset(const Tracked& owner, const JSON& reply, int asked, Next next,
                                  const std::string& cause) {
  takeWallet(reply, asked, [=, next = owned(owner, std::move(next))] { moveWalletIn(bank(), next, cause); });
}

void GameCredit::leaveGame(const Tracked& owner, std::function<void(Next)> leave) {
  bank().creditMoves.take([leave = owned(owner, std::move(leave))](const Turns::Over& ends) {
    leave(owned(bank(), ends));
  });
}

void GameCredit::moveWalletIn(const Tracked& owner, Next next, const std::string& cause) {
  move(true, owned(owner, std::move(next)), cause);
}
