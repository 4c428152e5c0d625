// Shows what the server says was caught: the fish die, item fish learn what they have won, each catch in view gets its
// effect, and the large ones a sound and a shaking sea. The money is not changed here; it comes with the seats.
#pragma once

#include "engine/sound/sound_source.h"
#include "fishing/common/fishing_part.h"
#include "fishing/fish/item_fish.h"

class FishingFish;
class FishingPlayer;
class Shaker;

// What a win of so many bets, or more, sounds and feels like.
struct PerformaceObj {
  int maxMuti = 0;
  std::vector<SoundPtr> soundAry;  // one is drawn
  int shakerIDX = -1;              // below 0: none

  static void describe(RecordTable<PerformaceObj>& table) {
    table.member("maxMuti", &PerformaceObj::maxMuti).member("soundAry", &PerformaceObj::soundAry);
    table.member("shakerIDX", &PerformaceObj::shakerIDX);
  }
};

class FishingCatches : public FishingPart {
public:
  static void describe(ClassTable<FishingCatches>& table);

  // Takes the seat entries of a "TABLE_EVENTS".
  void OnFishDieSync(const JSON& list);
  void OnShaker(int level);

private:
  void emptyBasket(const std::vector<FishingDeadFishInfo>& basket, FishingPlayer& seat);
  void showCatch(FishingFish& fish, const FishingDeadFishInfo& item, FishingPlayer& seat, FishingItemFish* killer);
  void doPerformace(int winRate, bool isShaker);

  std::vector<PerformaceObj> performaceObjects_;  // ascending
  Ref<Shaker> shaker_;
  std::vector<float> shaker_sec_{0.6f, 1.2f, 1.8f, 0.5f};  // by level; the last is that of blasts
  // From the first victim of an item fish on, a push has one sound for all its catches.
  bool isAllBomb_ = false;
  int allBombMaxWinRate_ = 0;
};
