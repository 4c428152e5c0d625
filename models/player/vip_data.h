// What one VIP level takes and gives, from "vipRule" and "reviveRule" of the system configuration.
#pragma once

#include <cstdint>

class JSON;

struct VIPDATA {
  enum class Counted { All, Gold, Chips };  // gold includes that in the safe box
  enum class Paid { Both, Gold, Chips };

  VIPDATA() = default;
  VIPDATA(int level, const JSON& sysConfig);

  std::int64_t payThreshold = 0, betThreshold = -1;
  int reservedTime = 0;  // seconds for which a machine may be kept
  int chipBound = 0;     // a day

  // ---- relief for the bankrupt
  int reviveBound = 0;
  int reviveMaxTime = 0;  // a day
  Counted reviveBoundType = Counted::All;
  Paid reviveType = Paid::Both;
  // Whether the player is poor enough for it.
  bool checkReviveUpBound(double gold, double chip, std::int64_t goldInCase) const;
};
