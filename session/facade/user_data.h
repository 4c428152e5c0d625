// The player's profile, as the servers tell it.
#pragma once

#include <string>

#include "session/json/json.h"

struct USERDATA {
  USERDATA() = default;
  explicit USERDATA(const JSON& profile);

  std::string gid, nickname;
  int state = 0;           // above 98 the account may not enter slot games
  std::string masterCode;  // nor may one with such a code
  int lv = 0, exp = 0, exp_max = 0;
  int vip = 0;
  int betPoint = 0;        // towards the next VIP level
  std::string flags = "00000000";
  std::string account, fbid;
  std::string superAccount, superPW;  // of a guest

  bool hasFlag(std::size_t index) const { return index < flags.size() && flags[index] == '1'; }
  bool disableOpenAllGameCheck() const { return hasFlag(13); }
};
