/*
 * Maps a seat entry's player record onto the seat's fields, reading an empty seat from a null
 * record instead of the entry.
 */
#include "fishing/guns/player_info.h"

void FishingPlayerInfo::Setup(const JSON& player, const std::string& ownGid) {
  gid = player["gid"].exist() ? player["gid"].str() : "";
  inSeat = !gid.empty();
  isMe = inSeat && gid == ownGid;
  const JSON record = inSeat ? player : nullptr;
  nickname = record["nickname"].text();
  // A record without a status leaves the previous one standing.
  if (record["status"].exist()) status = static_cast<PlayerStatus>(record["status"].i());
  gold = record["gold"].d();
  chip = record["chip"].d();
  gem = record["gem"].i();
  vip = record["vip"].i();
  level = record["level"].i();
  if (!isMe) curBetLevel = record["betLevel"].i();  // the own level is the client's to tell
}
