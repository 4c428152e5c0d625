// One promotion, as the server lists it, with what has been loaded for it since.
#pragma once

#include <cstdint>
#include <string>

#include "engine/drawing/picture.h"
#include "session/facade/user_data.h"
#include "session/json/json.h"

struct ACTIVITY {
  int activityID = 0;
  std::string activityType;  // "system", "master", "buy", "bindFacebook", "fbInvite", "dailyWin" or any other
  int viewType = 0;          // the style of its tab
  std::string title, userUiTitle;
  int updateCD = 0;  // seconds for which its detail stays fresh
  int priority = 0;
  int start = 0, end = 0;  // an end below 1 is none
  bool isNew = false;
  bool showInUserUI = false;
  std::int64_t record = -1;  // the player's progress; below 0 there is none
  JSON info = nullptr;       // "banner", "miniBanner", "lottery", "roomList", "apiRoute" and more

  int lastUpdateTime = 0;
  JSON data = nullptr;  // the detail
  PicturePtr banner, miniBanner;
  std::string miniBannerName;  // where that picture came from

  // Takes an entry of the list; what was loaded stays.
  void read(const JSON::Value& entry, const std::string& language);

  std::int64_t nextUpdateTime() const { return std::int64_t{lastUpdateTime} + updateCD; }
  bool isRunning(int now) const { return end < 1 || (start <= now && now < end); }
  // Whether it still has something to offer to this player.
  bool IsPass(const USERDATA& player) const;
  bool isVisible(const USERDATA& player, int now) const { return IsPass(player) && isRunning(now); }
  // Whether it is counted on the lobby's button as long as it has not been read.
  bool asksToBeRead(const USERDATA& player, int now) const;
};
