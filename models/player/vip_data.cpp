/*
 * Reads one level's rows from the rules and compares a player's money with the relief bound read
 * there.
 */
#include "models/player/vip_data.h"

#include <cmath>

#include "session/json/json.h"

VIPDATA::VIPDATA(int level, const JSON& sysConfig) {
  const JSON::Value& rule = sysConfig["vipRule"][level];
  payThreshold = rule["payThreshold"].l();
  if (rule.has("betThreshold")) betThreshold = rule["betThreshold"].l();
  reservedTime = rule["reservedTime"].i();
  chipBound = rule["dailyChipBound"].i();

  const JSON::Value& relief = sysConfig["reviveRule"][level];
  reviveBound = relief["bound"].i();
  reviveMaxTime = relief["times"].i();
  const JSON::Value& counted = relief["boundTypes"];
  // Two types, or none, leave All.
  if (counted.count() == 1) reviveBoundType = counted[0].str() == "gold" ? Counted::Gold : Counted::Chips;
  // With both amounts below 1 it is Chips, as gold is tested first.
  if (relief["gold"].d() < 1) reviveType = Paid::Chips;
  else if (relief["chip"].d() < 1) reviveType = Paid::Gold;
}

bool VIPDATA::checkReviveUpBound(double gold, double chip, std::int64_t goldInCase) const {
  double counted = 0;
  if (reviveBoundType != Counted::Chips) counted += std::trunc(gold) + static_cast<double>(goldInCase);
  if (reviveBoundType != Counted::Gold) counted += std::trunc(chip);
  // Strictly below: with a bound of 100, 60.9 gold and 39.9 chips count 99 and pass; one more gold
  // in the safe box makes 100 and fails.
  return counted < reviveBound;
}
