// What every part of the game may want to know: who and where the player is, the rules of his table, and its state.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "fishing/fish/sea_chart.h"

struct FishPayoutInfo {
  std::string name;  // of the kind
  int payout = 0;
  int payoutMini = 0;  // 0 unless the fish pays from this to `payout`
  FishType type = FishType::NORMAL;
};

// A seat of a room. Seat numbers count through the whole room, four to a table.
struct FishingPlace {
  int tableNO = 0, seatNO = 0;

  static FishingPlace of(int macNO) { return {macNO / 4, macNO % 4}; }
  static FishingPlace of(const JSON::Value& record) { return {record["tableNO"].i(), record["seatNO"].i()}; }
  friend bool operator==(FishingPlace, FishingPlace) = default;
};

struct FishingGlobal {
  std::string gid;

  // ---- the rules
  std::vector<FishPayoutInfo> fishPayout;  // the highest first; without item fish
  std::vector<int> vipKeepTime;            // seconds for which a seat can be kept, by VIP level
  std::vector<double> betSpacing;          // the ladder of bets
  // The next bet to unlock, as the last unlock has told: "level", "betInfo", "cost" and "reward", or an empty document
  // when there is none. Unknown before the first.
  std::optional<JSON> nextLevelInfo;
  double bulletSpeed = 0.2, bulletSpeedAuto = 0.3, bulletSpeedLocked = 0.1;  // seconds between shots
  double ASSETS_MAX = mostGold;                                              // the most that a seat shows
  static constexpr double mostGold = 99999999;

  void readRoomRules(const JSON& reply);
  void readBarbette(const JSON::Value& barbette);
  void readLadder(const JSON::Value& ladder);
  const FishPayoutInfo* payoutOf(const std::string& kind) const;  // null when the table has no such row
  double betAt(int level) const;                                  // 0 beyond the ladder
  int levelOnLadder(int level) const;                             // the nearest that it has

  // ---- where the player sits
  FishingPlace nowMac;
  int playerIndex = 0;  // his position at the table, as the server counts it but from 0
  bool iAmOnTop = false;

  void SetMyIndex(int position);
  // The screen seat of a position. Who sits at the top sees the table turned by half, and so himself at the bottom.
  int RealIndex(int position) const { return iAmOnTop ? 3 - position : position; }

  // ---- a kept seat
  std::optional<FishingPlace> keepMac;
  int keepState = 0;  // 1 while the player is leaving with a reservation
  std::string keepPw;
  bool isBackKeep = false;  // the entry that is under way returns to it

  // ---- the table
  bool gamePlaying = false;  // guns fire, and batches are made
  bool isSendReq = false;    // and sent
  bool isAuto = false;
  bool shownNoMoney = false;  // this press has had its offer
  bool isWaving = false;
};
