// What the handling of catches tells a fish that blows up others. A class of fish derives from this as well.
#pragma once

#include <span>
#include <string>

#include "session/json/json.h"

class FishingWinCollector;

// One entry of a seat's "fishBasket".
struct FishingDeadFishInfo {
  static FishingDeadFishInfo Parse(const JSON::Value& item);

  std::string id, idInWave;  // the fish of a wave have their kind in their id, and may outlive the wave
  std::string groupID, fishType;
  int groupIndex = 0;
  double bet = 0, winGold = 0, winChip = 0;
  int winGem = 0;
  JSON itemInfo = nullptr;
  std::string killerItem;  // the id of the item fish that has killed it, if any
};

class FishingItemFish {
public:
  // It has been caught itself.
  virtual void SetWinInfo(double bet, int playerIndex, const JSON& itemInfo) = 0;
  // The basket with its victims has come; `ShowDie` follows.
  virtual void AddTotalWin(std::span<const FishingDeadFishInfo> basket) = 0;
  // The first victim is none that this client knows.
  virtual void NotThingToDie() = 0;
  // The gold of a victim that this client does not know.
  virtual void saveFixGold(double gold) = 0;
  // Where the coins of its victims fly; null lets them fly to the seat.
  virtual FishingWinCollector* collector() = 0;

protected:
  ~FishingItemFish() = default;
};
