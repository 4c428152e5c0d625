// One seated player, and the sums that keep his shown gold right while wins and shots are on their way.
//
// The server's `gold` holds every win and every shot that it has settled. The arrears hold back what the table has not
// shown yet, and what the server has not heard of yet.
#pragma once

#include <string>

#include "session/json/json.h"

struct FishingPlayerInfo {
  enum class PlayerStatus { NONE, ONLINE, AFK };

  std::string gid, nickname;
  PlayerStatus status = PlayerStatus::ONLINE;
  bool inSeat = false, isMe = false;
  double gold = 0, chip = 0;
  int gem = 0, vip = 0, level = 0;
  int curBetLevel = 0, barbetteSkin = 0;

  double arrears = 0, arrearsChip = 0;  // wins whose coins are still flying
  double bulletArrears = 0;             // own shots that the server has not settled

  // Takes the "player" of a seat entry; one without a "gid" empties the seat. The arrears stay.
  void Setup(const JSON& player, const std::string& ownGid);
  double freeGold() const { return gold - arrears - bulletArrears; }
};
