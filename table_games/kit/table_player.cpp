#include "table_games/kit/table_player.h"

#include <cmath>

void TablePlayer::initInfoData(const JSON& record) {
  const JSON::Value& id = record[record.has("uid") ? "uid" : "gid"];
  if (!id.exist() || (!gid.empty() && id.str() != gid)) return;
  gid = id.str();
  vip = record["vip"].i();
  level = record["level"].i();
  initAssetData(record.has("player") ? record["player"].json() : record);
}

void TablePlayer::initAssetData(const JSON& money) {
  if (!money["gold"].exist()) return;
  gold = money["gold"].d();
  chip = money["chip"].d();
  gem = std::trunc(money["gem"].d());
  onAssetUpdate(money);
}
