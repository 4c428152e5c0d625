/*
 * Merges partial records into the player, field by field, and reports money only after all of it
 * is in, so a listener reads the new sums.
 */
#include "table_games/kit/table_player.h"

#include <cmath>

namespace {

void take(const JSON::Value& told, int& kept) {
  if (told.exist()) kept = told.i();
}
void take(const JSON::Value& told, double& kept) {
  if (told.exist()) kept = told.d();
}

}  // namespace

void TablePlayer::initInfoData(const JSON& record) {
  const JSON::Value& id = record[record.has("uid") ? "uid" : "gid"];
  // The first id to arrive is adopted, and from then on a record with another one is dropped
  // whole.
  if (!id.exist() || (!gid.empty() && id.str() != gid)) return;
  gid = id.str();
  take(record["vip"], vip);
  take(record["level"], level);
  initAssetData(record.has("player") ? record["player"].json() : record);
}

void TablePlayer::initAssetData(const JSON& money) {
  take(money["gold"], gold);
  take(money["chip"], chip);
  take(money["gem"], gem);
  gem = std::trunc(gem);
  if (money["gold"].exist() || money["chip"].exist() || money["gem"].exist()) onAssetUpdate(money);
}
