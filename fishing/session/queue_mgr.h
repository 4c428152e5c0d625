// All that the server must learn from the table, gathered as it happens and taken out as one batch.
#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "session/json/json.h"

class FishingQueueMgr {
public:
  struct Fish {
    std::string groupID, type;
    int number = 0;
  };
  enum class Item { Bomb, GoldenDice, NormalDice };  // in the order of their events

  void addBullet(float angle, std::int64_t milliseconds);
  void addBet(const Fish& hit, int betLevel, int bulletID);
  void addClientFish(const Fish& seen);
  void addEscape(const std::string& groupID);  // once for each group
  // A blast is reported also when it has no victims.
  void addItemFishBet(Item item, const std::vector<Fish>& victims);

  // The gun is reported in the next batch, as it stands then.
  void SetBarbette(int betLevel);
  void SetLockTarget(int lockedFishType, const std::string& lockedTarget);

  bool noticeGetLastInfo = false;  // the player has been told what he won while he was away

  // The list "tableEvents", which may be empty. The queues are empty afterwards.
  JSON TakeOut();

private:
  JSON bulletQueue_ = JSON(0), betQueue_ = JSON(0), clientFishsQueue_ = JSON(0);
  std::vector<std::string> escapeFishsQueue_;
  std::map<Item, JSON> itemFishBetQueues_;
  std::optional<std::int64_t> lastBulletTime_;  // within this batch
  int betLevel_ = 0;
  std::string lockedTarget_;
  bool barbetteNeedUpdate_ = false;
};

// The costs of the own shots by their ids, which run 1, 2 … 400, 0, 1 …, as the server counts them too.
class FishingShotLedger {
public:
  void enter(double cost);
  int bulletID() const { return bulletID_; }  // of the last shot
  // What the shots after the last one that the server has settled have cost.
  double unsettled(int lastBulletID) const;

private:
  static constexpr int lastID = 400;
  int bulletID_ = 0;
  std::array<double, lastID + 1> bulletsIDGold_{};
};
