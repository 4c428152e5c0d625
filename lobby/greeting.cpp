/*
 * Lets common windows greet the player one after another, in one of three fixed orders. Each
 * window gets a callback that runs the rest of the list, so control passes on only when it is
 * called. The lists are static, so the spans stay valid however long a window is open.
 */
#include "lobby/greeting.h"

#include "shell/common/common_manager.h"

namespace {

using enum Greeter::Step;

constexpr GreetingTurn preparing[] = {
    {"agency", Init},
    {"lsUI", Init},
};

constexpr GreetingTurn first[] = {
    {"actMemoryUI", Open},
    {"bindAgency", Open},
    {"lsUI", Open},
    {"loginRewardUI", Open},
    {"store", getStoreInfo},
    {"activityWebviewUI", Open},
    {"agency", Open},
    {"package", Open},
    {"bindTipUI", Open},
};

constexpr GreetingTurn later[] = {
    {"bindTipUI", Open},
    {"store", getStoreInfo},
    {"bindAgency", recheck},
    {"store", recheck},
    {"agency", Init},
    {"package", Open},
};

}  // namespace

Greeting whilePreparing() { return preparing; }
Greeting afterLogin() { return first; }
Greeting afterAGame() { return later; }

void runGreeting(const Tracked& owner, Greeting turns, std::function<void()> done) {
  if (turns.empty()) return done ? done() : void();
  // Copies of the callback share isDue, so a window that calls back twice doesn't start the
  // remaining turns twice.
  const auto goOn = [waiting = Ref<const Tracked>(owner), turns, done, isDue = std::make_shared<bool>(true)] {
    if (waiting && std::exchange(*isDue, false)) runGreeting(*waiting, turns.subspan(1), done);
  };
  auto* greeter = common().window<Greeter>(turns.front().window);
  greeter ? greeter->greet(turns.front().step, goOn) : goOn();
}
