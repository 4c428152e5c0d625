/*
 * Loads the daily login rewards at the first login and collects today's on request. The login
 * doesn't wait for them, and a failed load leaves the earlier rewards as they were. Collecting
 * marks the reward as taken here, without loading the list again.
 */
#include "models/activities/activity_new.h"

#include "engine/base/owned.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"

ActivityLoginReward& loginReward() { return global().QOR->service<ActivityNew>()->loginReward; }

void ActivityNew::onFirstLogin(std::function<void()> done) {
  loginReward.getInfo();
  done();
}

// "day" counts the rewards that were taken before today.
void ActivityLoginReward::getInfo() {
  qor_.webserver->getDailyLoginInfo(*this, [this](int error, const JSON& reply) {
    if (error != 0) return;
    todayHaveReward_ = reply["new"].i() == 1;
    const int before = reply["day"].i();
    rewards.clear();
    for (const auto& [name, gold] : reply["rewardList"]) {
      const int i = static_cast<int>(rewards.size());
      // With a count of 2, days 1 and 2 are taken while today's reward is open; once it has been
      // collected, day 3 is too.
      rewards.push_back({.day = i + 1, .gold = gold.l(), .haveGet = todayHaveReward_ ? i < before : i <= before});
    }
  });
}

void ActivityLoginReward::getReward(const Tracked& owner, Completion next) {
  // A call made while another is under way is dropped, and its `next` is never called.
  if (std::exchange(loadingLock_, true)) return;
  const auto answer = [this, next = owned(owner, next)](int error, const JSON& reply) {
    // Unlocked before the caller is told, so it may ask again from within `next`.
    loadingLock_ = false;
    next(error, reply);
  };
  qor_.webserver->getDailyLoginReward(*this, [=, this, asked = user().walletWrites](int error, const JSON& reply) {
    if (error != 0) return answer(error, reply);
    markTaken();
    takeWallet(reply, asked, [=] { answer(0, reply); });
  });
}

void ActivityLoginReward::markTaken() {
  todayHaveReward_ = false;
  // Taken days come first in the list, so the first open one is today's.
  const auto today = std::ranges::find(rewards, false, &LOGINREWARD::haveGet);
  if (today != rewards.end()) today->haveGet = true;
}
