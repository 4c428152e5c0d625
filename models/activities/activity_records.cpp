// What the player has won in the activities: progress, lottery tickets, rewards for sharing a big win.
#include "engine/base/owned.h"
#include "models/activities/activity.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"

// ---- progress

void Activity::activityUpdateState(const Tracked& owner, Done next) {
  // With an error every activity is skipped, so the old records stay, but the count and the daily
  // win still follow and `next` still comes.
  const Done done = owned(owner, next);
  // At a machine the general records are not asked for; the daily win is.
  if (user().isAtMachine()) return updateDailyWin(done);
  qor.webserver->getActivityRecord(*this, qor.user->gid, [this, done](int error, const JSON& records) {
    for (ACTIVITY& one : activity_list) {
      // The reply is keyed by the ID as text: activity 12 is looked up under "12".
      const JSON::Value& own = records[std::to_string(one.activityID)];
      if (error != 0 || !own.exist()) continue;
      one.record = own["record"].l();
      one.showInUserUI = true;
    }
    // Counted anew from the flags, which this method sets but does not clear: an activity that a
    // later reply leaves out still counts.
    showUserUiActivityCount = static_cast<int>(std::ranges::count(activity_list, true, &ACTIVITY::showInUserUI));
    updateDailyWin(done);
  });
}

// Its ranking is for a chat, and there is none to take it.
void Activity::updateDailyWin(Done next) {
  const auto daily = std::ranges::find_if(activity_list, [](const ACTIVITY& one) {
    return one.activityType == "dailyWin" && one.info["apiRoute"].exist();
  });
  // Without a daily win that names its route there is nothing to ask, and `next` comes at once.
  if (daily == activity_list.end()) return next();
  const JSON body;
  for (const auto& [name, value] : daily->info["apiData"]) body.Add(name, value);
  // Neither the error nor the reply is looked at, so a failure here does not hold up the caller.
  qor.webserver->getActivityAPI(*this, qor.user->gid, daily->info["apiRoute"].str(), body,
                                [next = std::move(next)](int, const JSON&) { next(); });
}

void Activity::setActivityUpdateStateInMac(const JSON& records) {
  for (const auto& [name, told] : records) {
    // The activity is found by the "id" inside the entry, not by the entry's name. Unknown ids are
    // passed over.
    if (ACTIVITY* one = find(told["id"].i())) one->record = told["record"].l();
  }
}

void Activity::standings(const Tracked& owner, std::function<void(const std::vector<Standing>&)> next) {
  // `activityUpdateState` sets this count. Below 1 the answer is an empty list, and the server is
  // not asked.
  if (showUserUiActivityCount < 1) return next({});
  activityUpdateState(owner, [this, next = std::move(next)] {
    std::vector<Standing> shown;
    for (const ACTIVITY& one : activity_list) {
      // The count above includes activities that have ended; the list does not, so it may be
      // shorter, or even empty.
      if (!one.showInUserUI || !one.isRunning(qor.timestamp())) continue;
      shown.push_back({one.userUiTitle, one.activityType, one.record});
    }
    next(shown);
  });
}

// ---- tickets

void Activity::getLotteryData(const Tracked& owner, int activityID, const std::string& lotteryID, Issue issue,
                              std::function<void(const std::optional<Draw>&)> next) {
  constexpr std::int64_t lotteryCD = 3600;  // the current draw may bring new tickets
  // The issue is part of the key, so two draws of one lottery don't overwrite each other.
  const std::pair key{lotteryID, issue};
  if (const KeptDraw& kept = lottery_dic_[key]; qor.timestamp() < kept.freshUntil) return next(kept.draw);

  const auto take = [this, key, next = owned(owner, next)](int error, const JSON& reply) {
    // A failure leaves the kept draw alone. As its time has not been moved, the next call asks
    // again.
    if (error != 0 || !reply) return next(std::nullopt);
    KeptDraw& kept = lottery_dic_[key];
    // The whole entry is replaced, with an empty list, so tickets of an earlier reply are not
    // doubled by the loop below.
    kept = {{reply["lotteryTime"].i(), {}}, reply["expireTime"].i()};
    // Asked at 2000, a current draw that expires at 10000 is kept until 5600; one that expires at
    // 3000, only until then. Other draws keep their full time.
    if (key.second == currentIssue) kept.freshUntil = std::min(kept.freshUntil, qor.timestamp() + lotteryCD);
    for (const auto& [name, ticket] : reply["list"]) {
      kept.draw.list.push_back({ticket["gainTime"].i(), ticket["id"].str()});
    }
    next(kept.draw);
  };
  qor.webserver->getLotteryData(*this, qor.user->gid, activityID, lotteryID, static_cast<int>(issue), take);
}

// ---- sharing

void Activity::checkBigWinShareState(const Tracked& owner, std::function<void(bool)> next) {
  // A positive remainder says yes at once, and zero says no until the refresh time. A negative
  // one, or a zero whose time has come, goes to the server.
  if (bigWinShare_remain_ > 0) return next(true);
  if (bigWinShare_remain_ == 0 && qor.timestamp() < bigWinShare_refresh_) return next(false);
  qor.webserver->checkFacebookReward(*this, [this, next = owned(owner, next)](int, const JSON&) {
    next(bigWinShare_remain_ > 0);
  });
}

void Activity::bigWinShare(const Tracked& owner, TakeCode next) {
  qor.webserver->getFacebookReward(*this, [this, next = owned(owner, next)](int error, const JSON& reply) {
    // Read before the error is passed on, so a refused share can still correct the remainder. A
    // reply without it leaves both values alone.
    if (reply.has("remain")) {
      bigWinShare_remain_ = reply["remain"].i();
      bigWinShare_refresh_ = reply["refresh"].i();
    }
    next(error);
  });
}
