/*
 * Plays out the catches that the server reports: fish die, wins appear as labels, and sound and
 * shaking follow the win rate. OnFishDieSync parses a basket per entry, emptyBasket matches its
 * items to fish in the aquarium, and showCatch presents a caught fish. isAllBomb_ and
 * allBombMaxWinRate_ are shared by the baskets of one message, so that a blast ends in one effect
 * for its best catch.
 */
#include "fishing/session/catches.h"

#include <algorithm>

#include "engine/engine.h"
#include "engine/time/random.h"
#include "fishing/common/win_labels.h"
#include "fishing/fish/aquarium.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "shell/ui/shaker.h"

void FishingCatches::describe(ClassTable<FishingCatches>& table) {
  table.field("performaceObjects", &FishingCatches::performaceObjects_)
      .field("shaker", &FishingCatches::shaker_)
      .field("shaker_sec", &FishingCatches::shaker_sec_);
}

void FishingCatches::OnFishDieSync(const JSON& list) {
  // Left over from the last message, these would silence the effects of ordinary catches.
  isAllBomb_ = false;
  allBombMaxWinRate_ = 0;
  for (const auto& [_, entry] : list) {
    std::vector<FishingDeadFishInfo> basket;
    for (const auto& item : entry["fishBasket"]) basket.push_back(FishingDeadFishInfo::Parse(item.value));
    if (FishingPlayer* seat = fsm().seatOf(entry)) emptyBasket(basket, *seat);
  }
  if (isAllBomb_) doPerformace(allBombMaxWinRate_, false);
}

void FishingCatches::emptyBasket(const std::vector<FishingDeadFishInfo>& basket, FishingPlayer& seat) {
  const FishingAquarium& aquarium = *fsm().aquarium;
  bool itemDone = false;  // the killer has been told the whole basket
  for (const FishingDeadFishInfo& item : basket) {
    FishingFish* deadFish = aquarium.find(item.id);
    // A fish may be known by its id in the wave instead.
    if (!deadFish) deadFish = aquarium.find(item.idInWave);
    auto* deadItem = dynamic_cast<FishingItemFish*>(deadFish);
    if (deadFish) deadFish->killByMe = seat.myPlayer.isMe;
    // The fish gets its killer flag and win details before Die is called.
    if (deadItem) deadItem->SetWinInfo(item.bet, seat.seatIndex, item.itemInfo);
    if (deadFish) deadFish->Die();

    // Once set, this holds for the remaining items and seats of the message.
    isAllBomb_ = isAllBomb_ || !item.killerItem.empty();
    FishingFish* killerFish = aquarium.find(item.killerItem);
    auto* killer = dynamic_cast<FishingItemFish*>(killerFish);
    // Several items can name the same killer. The first that finds it hands over the whole basket,
    // and itemDone keeps the total from being added again.
    if (killer && !std::exchange(itemDone, true)) {
      killer->AddTotalWin(basket);
      killerFish->ShowDie();
      if (!deadFish) killer->NotThingToDie();
    }
    // There is no fish to show this win on, so the killer keeps it.
    if (killer && !deadFish && item.winGold > 0) killer->saveFixGold(item.winGold);
    if (deadFish && !deadItem) showCatch(*deadFish, item, seat, killer);
  }
}

void FishingCatches::showCatch(FishingFish& fish, const FishingDeadFishInfo& item, FishingPlayer& seat,
                               FishingItemFish* killer) {
  const bool isDragon = contains(fish.id, "BS203");
  // An ordinary fish off the screen leaves without labels or sound. Blasts and dragons are shown
  // wherever they are.
  if (!fish.touchesScreen() && !isAllBomb_ && !isDragon) return fish.OnSwimFinish();
  const double total = item.winGold + item.winChip;
  // A win of 300 at a bet of 10 gives 30; a bet of 0 gives 0 instead of a division by zero.
  const int winRate = item.bet > 0 ? toWhole<int>(total / item.bet) : 0;
  // In a blast just the highest rate is noted: 20, 50 and 30 end in one effect for 50.
  if (isAllBomb_) allBombMaxWinRate_ = std::max(allBombMaxWinRate_, winRate);
  else doPerformace(winRate, true);

  const FishingWin anyWin{.playerIndex = seat.seatIndex, .isMe = seat.myPlayer.isMe, .position = fish.CenterPosition()};
  FishingWin gold = anyWin, gems = anyWin;
  gold.win = total;
  gold.bet = item.bet;
  gold.collector = killer ? killer->collector() : nullptr;
  gold.showsRate = isDragon;
  fsm().winLabels->show(FishingWinLabels::GetByWinRate(winRate, killer != nullptr), gold);
  gems.winType = WIN_TYPE::GEM;
  gems.win = item.winGem;
  if (item.winGem >= 1) fsm().winLabels->show("Gem", gems);
  fish.ShowDie();
}

void FishingCatches::doPerformace(int winRate, bool isShaker) {
  // Finds the last level whose maxMuti is not above the rate, so the list must be sorted
  // ascending. With levels 10, 30 and 100 a rate of 50 takes the 30 level, 30 takes it too, and 5
  // has no effect at all.
  const auto above = std::ranges::upper_bound(performaceObjects_, winRate, {}, &PerformaceObj::maxMuti);
  if (above == performaceObjects_.begin()) return;
  const PerformaceObj& level = *std::prev(above);
  const int drawn = engine().random().whole(0, static_cast<int>(level.soundAry.size()));
  // The draw counts for nothing if the level has no sounds; the shaking still follows.
  if (!level.soundAry.empty()) fsm().playSE(level.soundAry[static_cast<std::size_t>(drawn)]);
  if (isShaker) OnShaker(level.shakerIDX);
}

void FishingCatches::OnShaker(int level) {
  // A level outside the table, such as a negative one, means no shaking.
  if (!shaker_ || level < 0 || level >= std::ssize(shaker_sec_)) return;
  shaker_->shakeSec = shaker_sec_[static_cast<std::size_t>(level)];
  shaker_->Shake();
}
