/*
 * Gathers what happens at the table in one queue for each sort of event and turns them into a
 * single list on `TakeOut`, which leaves the queues empty for the next batch. The gun is kept as a
 * state with a flag for changes, not as a queue. The ledger beside it stores the cost of each own
 * shot by its id, so that the shots which the server has not yet settled can be summed.
 */
#include "fishing/session/queue_mgr.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace {

JSON entryOf(const FishingQueueMgr::Fish& fish) {
  return {{"fishGroupID", fish.groupID}, {"fishType", fish.type}, {"fishNUM", fish.number}};
}

}  // namespace

void FishingQueueMgr::addBullet(float angle, std::int64_t milliseconds) {
  // The time is that since the previous shot of the batch: shots at 1000, 1120 and 1300 give 0,
  // 120 and 180. `TakeOut` forgets the last time, so each batch starts at 0 again.
  bulletQueue_.Add(JSON{{"a", angle}, {"t", milliseconds - lastBulletTime_.value_or(milliseconds)}});
  lastBulletTime_ = milliseconds;
}

void FishingQueueMgr::addBet(const Fish& hit, int betLevel, int bulletID) {
  const JSON entry = entryOf(hit);
  entry.Add("betLevel", betLevel);
  entry.Add("bulletID", bulletID);
  betQueue_.Add(entry);
}

void FishingQueueMgr::addClientFish(const Fish& seen) {
  clientFishsQueue_.Add(JSON{{"fishGroupID", seen.groupID}, {"fishNUM", seen.number}, {"fishType", seen.type}});
}

void FishingQueueMgr::addEscape(const std::string& groupID) {
  if (std::ranges::count(escapeFishsQueue_, groupID) == 0) escapeFishsQueue_.push_back(groupID);
}

void FishingQueueMgr::addItemFishBet(Item item, const std::vector<Fish>& victims) {
  // The list is made even when `victims` is empty, and that is what gets the blast reported.
  const JSON& queue = itemFishBetQueues_.try_emplace(item, JSON(0)).first->second;
  for (const Fish& victim : victims) queue.Add(entryOf(victim));
}

void FishingQueueMgr::SetBarbette(int betLevel) {
  betLevel_ = betLevel;
  barbetteNeedUpdate_ = true;
}

void FishingQueueMgr::SetLockTarget(int lockedFishType, const std::string& lockedTarget) {
  const bool isNone = lockedTarget.empty() || lockedFishType == -1;
  // Type 7 and target "g3" give "7:g3"; an empty text means no lock.
  lockedTarget_ = isNone ? "" : std::to_string(lockedFishType) + ":" + lockedTarget;
  barbetteNeedUpdate_ = true;
}

JSON FishingQueueMgr::TakeOut() {
  const JSON events(0);
  const auto addList = [&](const char* type, const char* key, const JSON& entries) {
    if (!entries.empty()) events.Add(JSON{{"type", type}, {key, JSON{{"data", entries}}}});
  };
  addList("bullets", "bullets", std::exchange(bulletQueue_, JSON(0)));
  addList("bets", "bets", std::exchange(betQueue_, JSON(0)));
  addList("clientFishs", "fishings", std::exchange(clientFishsQueue_, JSON(0)));
  addList("escapeFishs", "escapeFishs", JSON::Parse(std::exchange(escapeFishsQueue_, {})));
  // Unlike the lists above, these are not skipped when empty. The map goes by the order of `Item`:
  // I001, I003, I002.
  for (const auto& [item, victims] : std::exchange(itemFishBetQueues_, {})) {
    const char* kind = item == Item::Bomb ? "I001" : item == Item::GoldenDice ? "I003" : "I002";
    events.Add(JSON{{"type", "itemFishBet"}, {"itemFishType", kind}, {"fishTypeList", JSON{{"data", victims}}}});
  }
  if (std::exchange(barbetteNeedUpdate_, false)) {
    // Bet level and lock go out together even if just one has changed; both values outlast the
    // batch.
    events.Add(JSON{{"type", "barbette"}, {"status", JSON{{"betLevel", betLevel_}, {"lockedTarget", lockedTarget_}}}});
  }
  if (std::exchange(noticeGetLastInfo, false)) events.Add(JSON{{"type", "getLastInfo"}});
  lastBulletTime_.reset();
  return events;
}

void FishingShotLedger::enter(double cost) {
  // After id 400 the whole ledger is reset, which wipes the old costs and makes 0 the next id.
  if (++bulletID_ > lastID) *this = {};
  bulletsIDGold_[static_cast<std::size_t>(bulletID_)] = cost;
}

double FishingShotLedger::unsettled(int lastBulletID) const {
  // With 3 settled and 5 fired, the costs of 4 and 5 are summed. The clamp keeps the start inside
  // the array: -1 or less sums everything, 400 or more nothing.
  return std::accumulate(bulletsIDGold_.begin() + std::clamp(lastBulletID, -1, lastID) + 1, bulletsIDGold_.end(), 0.0);
}
