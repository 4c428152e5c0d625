// A player's profile, as the servers tell it: one's own, or that of somebody who was looked up.
//
// Many small facts travel as one text of flags, a character each. What lies past its end counts as '0'.
#pragma once

#include <algorithm>
#include <cstdint>
#include <string>

struct USERDATA {
  // Positions in the flags.
  enum Flag {
    ownAvatar = 0,
    changedNickname = 1,
    hasPurchased = 2,
    autoExchange = 3,
    secondPassword = 4,
    mayNotSend = 5,
    smsProtection = 7,
    hidesLoginTime = 8,
    replayNickname = 9,
    mayNotChat = 10,
    wasApprentice = 11,
    mayNotUpload = 12,
    skipsGameCheck = 13,
    salesTier = 15,
  };
  static constexpr int upbound_lv = 9999999;

  std::string gid, nickname, introduce;
  int state = 0;  // above 98 the account may not enter slot games
  int creditRate = 100;
  int registerTime = 0, lastLoginTime = 0;
  std::string flags = "00000000";

  // Known from the login alone; no profile carries them.
  std::string account, fbid;
  std::string superAccount, superPW;  // of a guest

  int reallv = 0;
  double exp = 0, exp_max = 0;  // within the level
  int star = 0;

  int vip = 0, betVIP = 0, payVIP = 0;  // the level, and those earned by betting and by paying
  std::int64_t vipPoint = 0;            // from payments
  double betPoint = 0;                  // from bets
  double deltaBetPoint = 0;             // all that was ever bet
  int vipExpire = -2;

  std::string bind_code, bind_phone;  // country and number of the bound phone
  bool needCheckBindPhone = false;

  bool isAgent = false;
  std::string masterGID, masterName;  // the agent above
  std::string masterCode;             // who has one may not enter slot games
  std::string agencyID;

  int lv() const { return std::min(reallv, upbound_lv); }
  bool is_verify() const { return !needCheckBindPhone || !bind_phone.empty(); }
  // Takes "COUNTRY_NUMBER"; any other text changes nothing.
  void InitBindPhone(const std::string& tel);

  char flag(std::size_t index) const { return index < flags.size() ? flags[index] : '0'; }
  bool hasFlag(std::size_t index) const { return flag(index) == '1'; }
  void InitFlag(const std::string& text) { flags = text; }
  void InitFlag(std::size_t index, char value);

  bool have_safePW() const { return hasFlag(secondPassword); }
  bool isPhonePwd() const { return hasFlag(smsProtection); }
  bool canChat() const { return flag(mayNotChat) == '0' && creditRate > 59; }
  bool canSend() const { return flag(mayNotSend) == '0'; }
  bool canUpdatePic() const { return flag(mayNotUpload) == '0'; }
  bool disableOpenAllGameCheck() const { return hasFlag(skipsGameCheck); }
  // The row of the store's tables of fees, 0 to 9. It stays as it was first read.
  int sales() const;

private:
  mutable int sales_int = -1;
};
