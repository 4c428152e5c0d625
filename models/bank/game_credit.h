// Money in a machine or a table game is credit, apart from the wallet. Whatever changes the wallet meanwhile goes
// through here: the credit comes out before, and the whole wallet goes back in afterwards.
//
//   GameCredit::checkPlayerState(*this, [this] { …ask the server…; GameCredit::retunPlayerAsset(*this, …, done); });
//
// Outside a game `next` comes at once. Moves run one after the other, so two payments at a time are no matter. One that
// fails ends the session, and `next` does not come.
#pragma once

#include <functional>
#include <string>

#include "engine/base/ref.h"
#include "session/json/json.h"

struct GameCredit {
  using Next = std::function<void()>;

  // Takes the credit out into the wallet. A machine that is running is left alone.
  static void checkPlayerState(const Tracked& owner, Next next);
  // Until it comes back in, the wallet is spoken for.
  static bool isOut();
  // Takes the wallet from the "player" of a reply, as wallet.h has it, and moves it into the game.
  static void retunPlayerAsset(const Tracked& owner, const JSON& reply, int asked, Next next,
                               const std::string& cause = "");
  // Moves the wallet as it is. With a `cause`, a failure is reported under that text.
  static void moveWalletIn(const Tracked& owner, Next next, const std::string& cause = "");
  // Leaves a game once no money is on its way into it. What arrives from then on waits until `over` is called, and finds
  // the player outside.
  static void leaveGame(const Tracked& owner, std::function<void(Next over)> leave);
};
