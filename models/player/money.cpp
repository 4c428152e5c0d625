/*
 * Copies amounts from a server's reply into the user model, and picks the value and the format in
 * which they are shown. applyMoney handles the kinds of reply by their rule; shownMoney and
 * moneyFormat test the same machine states, so they must be given the same position.
 */
#include "models/player/money.h"

#include <cmath>

#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/common/value_formats.h"
#include "shell/root/global.h"

namespace {

using enum UserService::USERSTATE;

// An absent value leaves the place untouched. Whole means cut toward zero: 1500.75 becomes 1500.
void take(double& place, const JSON::Value& sent, bool isWhole) {
  if (sent.exist()) place = isWhole ? std::trunc(sent.d()) : sent.d();
}

}  // namespace

void applyMoney(const JSON& reply, MoneyRule rule) {
  User& player = user();
  // Lets a request note the count when it asks, as accountBindPhone does, so that later writes can
  // be noticed.
  ++player.walletWrites;
  if (rule == MoneyRule::Profile) {
    player.player_gold = reply["gold"].d();
    player.player_chip = reply["chip"].d();
    player.player_gem = reply["gem"].d();
    return;
  }
  const bool entering = rule == MoneyRule::EntryAndBuy;
  const JSON& wallet = reply["player"].json();
  take(player.player_gold, wallet["gold"], entering);
  take(player.player_chip, wallet["chip"], entering);
  take(player.player_gem, wallet["gem"], entering);
  if (!entering) player.mac_gold = player.mac_chip = player.mac_gem = 0;  // all of it has come out
  // Must follow the reset above: on an exit, a credit named in the reply then replaces the 0.
  take(player.mac_gold, reply["mac"]["gold"], !entering);
  take(player.mac_chip, reply["mac"]["chip"], !entering);
  take(player.mac_gem, reply["mac"]["gem"], true);
}

double shownMoney(double value, UserService::USERSTATE position) {
  constexpr int playersRoom = -1;
  const bool isAtMachine = position == SLOT_MAC || position == SLOT_MAC_PLAYING;
  return isAtMachine ? global().QOR->rooms.returnNowRatio(value, playersRoom, 2) : value;
}

std::string moneyFormat(UserService::USERSTATE position) {
  if (position == SLOT_MAC || position == SLOT_MAC_PLAYING) return valueFormats().getSlotGameValueFormat();
  if (position == OTHER_LOBBY || position == OTHER_PLAYING) return valueFormats().getPluginGameValueFormat();
  return valueFormats().getValueFormat(0);
}
