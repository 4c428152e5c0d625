/*
 * Reads one basket entry into a plain record, building its ids with the same function that names
 * the fish in the water.
 */
#include "fishing/fish/item_fish.h"

#include "fishing/fish/sea_chart.h"

FishingDeadFishInfo FishingDeadFishInfo::Parse(const JSON::Value& item) {
  const std::string &group = item["groupID"].str(), &kind = item["type"].str();
  const JSON& info = item["itemInfo"].json();
  // Group "g7", kind "F2" and number 3 give the ids "g7_3" and, for a wave, "g7F2_3".
  return {.id = SeaChart::GenerateID(group, item["number"].i()),
          .idInWave = SeaChart::GenerateID(group + kind, item["number"].i()),
          .groupID = group,
          .fishType = kind,
          .groupIndex = item["number"].i(),
          .bet = item["bet"].d(),
          .winGold = item["winGold"].d(),
          .winChip = item["winChip"].d(),
          .winGem = item["winGem"].i(),
          .itemInfo = info,
          .killerItem =
              info.has("itemGroupID") ? SeaChart::GenerateID(info["itemGroupID"].str(), info["itemNUM"].i()) : ""};
}
