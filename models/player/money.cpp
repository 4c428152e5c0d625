#include "models/player/money.h"

#include <cmath>

#include "engine/text/format.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"

namespace {

using enum UserService::USERSTATE;

double amount(const JSON::Value& sent, bool isWhole) { return isWhole ? std::trunc(sent.d()) : sent.d(); }

}  // namespace

void applyMoney(const JSON& reply, MoneyRule rule) {
  User& player = user();
  const bool entering = rule == MoneyRule::EntryAndBuy;
  const JSON& wallet = rule == MoneyRule::Profile ? reply : reply["player"].json();
  player.player_gold = amount(wallet["gold"], entering);
  player.player_chip = amount(wallet["chip"], entering);
  player.player_gem = amount(wallet["gem"], entering);
  if (rule == MoneyRule::Profile) return;
  player.mac_gold = amount(reply["mac"]["gold"], !entering);
  player.mac_chip = amount(reply["mac"]["chip"], !entering);
  player.mac_gem = amount(reply["mac"]["gem"], true);
}

std::string moneyText(double value, UserService::USERSTATE position) {
  return formatNumber(shownMoney(value, position), moneyFormat(position));
}

double shownMoney(double value, UserService::USERSTATE position) {
  constexpr int playersRoom = -1;
  const bool isAtMachine = position == SLOT_MAC || position == SLOT_MAC_PLAYING;
  return isAtMachine ? global().QOR->rooms.returnNowRatio(value, playersRoom, 2) : value;
}

std::string moneyFormat(UserService::USERSTATE position) {
  if (position == SLOT_MAC || position == SLOT_MAC_PLAYING) return common().getSlotGameValueFormat();
  if (position == OTHER_LOBBY || position == OTHER_PLAYING) return common().getPluginGameValueFormat();
  return common().getValueFormat(0);
}
