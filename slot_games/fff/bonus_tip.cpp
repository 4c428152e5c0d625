/*
 * Chooses between two looks of a tip by asking whether an activity's flag for the bet level is 1.
 * InitBonusTip looks for a running activity, and CheckBonus repeats the decision for a new level.
 * step merely hides a tip whose end was noted in timeOut_.
 */
#include "slot_games/fff/bonus_tip.h"

#include "models/player/user.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"

#include <algorithm>

namespace {

constexpr int lastSeconds = 19;

int now() { return global().QOR->timestamp(); }

// Those of the player's room that say which bets count.
std::vector<Slot::ActivityData> flaggedActivities(const std::string& gameID) {
  const Slot::InfoData* game = slot().getGameData(gameID);
  const auto room = static_cast<std::size_t>(user().room);
  // A negative room becomes a huge index by the cast, so this check stops it too.
  if (!game || room >= game->activityID.size()) return {};
  std::vector<Slot::ActivityData> found = game->activityID[room];
  std::erase_if(found, [](const Slot::ActivityData& activity) { return activity.betTipFlag.empty(); });
  return found;
}

}  // namespace

void FFF_BonusTip::describe(ClassTable<FFF_BonusTip>& table) {
  table.field("bonusLook", &FFF_BonusTip::bonusLook_).field("commonLook", &FFF_BonusTip::commonLook_);
}

void FFF_BonusTip::InitBonusTip(const std::string& gameID, int level) {
  gameID_ = gameID;
  // If no activity is running, this value stays and CheckBonus hides the tip, at later changes of
  // the bet too.
  activityExpire_ = -1;
  timeOut_.reset();
  for (const Slot::ActivityData& activity : flaggedActivities(gameID)) {
    if (activity.start <= now() && activity.expire > now() + 1) activityExpire_ = activity.expire;
  }
  CheckBonus(level);
}

void FFF_BonusTip::CheckBonus(int level) {
  const std::vector<Slot::ActivityData> activities = flaggedActivities(gameID_);
  if (!CanShowTip() || now() > activityExpire_ || activities.empty()) return CloseBonusTip();
  const Slot::ActivityData& followed = activities.front();
  activityExpire_ = followed.expire;
  // With an expiry of 1000, a decision at 981 or later sets the timer, and step hides the tip at
  // 1001.
  if (followed.expire - now() <= lastSeconds) timeOut_ = followed.expire;
  // A level outside the flags counts as one that does not earn.
  const bool earns = level >= 0 && level < std::ssize(followed.betTipFlag) && followed.betTipFlag[level] == 1;
  bonusLook_->setShown(earns);
  commonLook_->setShown(!earns);
  node().show();
}

void FFF_BonusTip::step() {
  if (!timeOut_ || now() <= *timeOut_) return;
  timeOut_.reset();
  CloseBonusTip();
}
