/*
 * Holds a list of recorded spins, fills it from a server's answer, and counts, marks, picks and
 * orders its entries. The chosen order is kept in the device settings under a key that ends in the
 * gid, so gid must be set before sortType() or sort() is called.
 */
#include "models/player/ego_data.h"

#include <algorithm>

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "session/json/json.h"

namespace {

std::string storedKey(const std::string& gid) { return "egoListSortType" + gid; }

}  // namespace

// Replaces the list in the order of the answer without sorting it; the remembered order returns
// only through sort().
void EgoData::read(const JSON& answer) {
  maxFavorite = answer["maxFavorite"].i();
  list.clear();
  for (const auto& [name, entry] : answer["achievements"]) {
    list.push_back({.spinID = entry["spinID"].str(),
                    .gameID = entry["gameID"].str(),
                    .isFavorite = entry["isFavorite"].i() != 0,
                    .roomNO = entry["roomNO"].i(),
                    .macNO = entry["macNO"].i(),
                    .timestamp = entry["time"].i(),
                    .bet = entry["multiple"].i(),
                    .winScore = entry["winScore"].d()});
  }
}

int EgoData::curFavorite() const { return static_cast<int>(std::ranges::count_if(list, &EgoDataItem::isFavorite)); }

void EgoData::mark(const std::string& spinID, bool isFavorite) {
  const auto record = std::ranges::find(list, spinID, &EgoDataItem::spinID);
  if (record != list.end()) record->isFavorite = isFavorite;
}

std::vector<std::string> EgoData::spinIDs(bool favourite) const {
  std::vector<std::string> ids;
  for (const EgoDataItem& record : list) {
    if (record.isFavorite == favourite) ids.push_back(record.spinID);
  }
  return ids;
}

std::string EgoData::sortType() const { return engine().settings().text(storedKey(gid)); }

void EgoData::sort(const std::string& key) {
  engine().settings().set(storedKey(gid), key);
  if (key == "TIME") std::ranges::stable_sort(list, std::greater(), &EgoDataItem::timestamp);
  if (key == "SCORE") std::ranges::stable_sort(list, std::greater(), &EgoDataItem::winScore);
  if (key == "MULTIPLE") std::ranges::stable_sort(list, std::greater(), &EgoDataItem::bet);
  // Being stable, this keeps the order just made within both groups: multiples 10, 50 and 30, with
  // 30 a favourite, become 50, 30, 10 and then 30, 50, 10. An unknown key skips the sorting but
  // still brings favourites forward.
  std::ranges::stable_partition(list, &EgoDataItem::isFavorite);
}
