/*
 * Pays out a rising amount of gold once a day. The record keeps just the number of rewards taken
 * and the day of the last one; info and take both derive from these whether a reward is due and
 * which one it is.
 */
#include "practice/activities/daily_login.h"

#include <array>

#include "practice/account/greeting.h"
#include "practice/player/profiles.h"

namespace practice {
namespace {

enum Refusal { TakenAlready = 201, NoSuchPlayer = 202 };
constexpr std::array rewards{1000, 2000, 3000, 5000, 8000, 12000, 20000};

}  // namespace

DailyLogin::DailyLogin(World& world) : Domain(world, "dailyLogin") {
  web("dailyLogin/getInfo", &DailyLogin::info);
  web("dailyLogin/getReward", &DailyLogin::take);
}

bool DailyLogin::isDue(Player& player) const {
  return record(player)["lastDay"].i() != today() && !world().domain<Greeting>().isSettled();
}

int DailyLogin::dayOfStreak(Player& player) const {
  const JSON kept = record(player);
  // Today's reward, once taken, is left out, so the day shown stays the same until midnight. With
  // 8 taken, the last of them today, 7 % 7 gives day 0; if the last was earlier, 8 % 7 gives day
  // 1, worth 2000.
  const int takenBeforeToday = kept["taken"].i() - (kept["lastDay"].i() == today() ? 1 : 0);
  return takenBeforeToday % static_cast<int>(rewards.size());
}

JSON DailyLogin::info(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  return success({{"new", isDue(*call.player) ? 1 : 0}, {"day", dayOfStreak(*call.player)}, {"rewardList", rewards}});
}

JSON DailyLogin::take(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  Player& player = *call.player;
  if (!isDue(player)) return envelope(TakenAlready);
  const int gold = rewards[static_cast<std::size_t>(dayOfStreak(player))];
  player.ledger.wallet.gold += gold;
  const JSON kept = record(player);
  kept.Set("taken", kept["taken"].i() + 1);
  kept.Set("lastDay", today());
  return success({{"gold", gold}, {"player", moneyOf(player.ledger.wallet)}});
}

}  // namespace practice
