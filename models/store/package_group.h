// An offer: one or more packs of which the player may buy so many. The first pack carries the rule, the count-down and
// the pictures of them all.
#pragma once

#include <map>
#include <vector>

#include "session/facade/user_data.h"
#include "session/json/decimal.h"

struct StorePackageData {
  StorePackageData(const JSON::Value& product, const std::string& language);

  std::string ID;
  bool isBankrupt;
  struct Content {
    std::string currency;
    Decimal price, originPrice;
    double gold;  // with the bonus
  } content;
  struct Rule {
    std::vector<std::string> store_list;  // the dealers that sell it
    std::vector<std::string> gid_list;    // empty: for everybody
    std::vector<bool> vipEnabled;         // by level; empty: for all
    int unlockLevel = 0;
    int maxCount = 0, nowCount = 0;       // of purchases
    int startTime = 0, expireTime = 0;    // without the latter it has no time window
    int repeatType = 0;                   // the count starts anew: 0 never, 1 daily, 2 weekly, 3 monthly
    int countDownCD = 0;
  } rule;
  struct ViewInfo {
    enum CountDown { None, StartedByClient, UntilExpiry, Daily };
    int viewType = 0, layer = 0;
    double percent = 0;
    int countDownType = None;
    int countDownTime = -1;  // its end, once it has started
    std::string tip;
    std::map<std::string, std::string> img_dic;  // by game, and "Default"
  } viewInfo;
};

struct StorePackageGroup {
  std::string groupID;
  int groupPriority;
  std::vector<StorePackageData> package_list;  // never empty

  const StorePackageData& first() const { return package_list.front(); }
  int returnCanBuyCount() const;  // -1 for an offer without any purchases
  bool checkRuleIsPass(const USERDATA& player) const;
  // Starts the count-downs that run by the calendar.
  bool checkCanShowInList(const USERDATA& player, int now);
  // One with more than two minutes left runs on.
  void startCountDown(int now);
  std::string returnImgURL(const std::string& gameID) const;
};
