// The player as a live game's server sees him: who he is, his money in the game, and where he sits.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "session/json/json.h"

struct TablePlayer {
  // Reads "gid" or "uid", "vip" and "level", and the money from "player" or from the record itself. What is missing
  // stays as it was; a record without an id, or with somebody else's, changes nothing.
  void initInfoData(const JSON& record);
  // Reads "gold", "chip" and the whole part of "gem", as far as they are there.
  void initAssetData(const JSON& money);
  Hook<void(const JSON& money)> onAssetUpdate;

  bool isAtTable() const { return !tableID.empty(); }

  std::string gid;
  int vip = 0, level = 0;
  double gold = 0, chip = 0, gem = 0;
  std::string tableID;  // empty in the game's lobby
};
