// What the store adds to purchases: a rebate on the first one, and gifts as their sum grows.
#pragma once

#include <functional>
#include <vector>

#include "engine/base/ref.h"
#include "session/fresh.h"
#include "session/json/json.h"

class StoreActivityAccumulate : public Tracked {
public:
  struct Prize {
    std::int64_t price, gold;  // the sum from which it is given, and the gift
  };
  std::vector<Prize> prize_list;  // rising
  std::int64_t nowValue = 0;
  Fresh haveUpdateRecord;  // the sum is current

  bool ActivityEnabled() const { return !prize_list.empty(); }
  void InitInfo(const JSON::Value& topUpBonus);
  void getTopUpBonusRecords(const Tracked& owner, std::function<void()> next);  // goes on whatever the server says

  std::size_t reached() const;  // how many prizes
  double fill() const;          // of a bar on which each prize has an equal share
};

struct StoreActivity {
  double firstPayRebate = 0;  // in percent
  StoreActivityAccumulate accumulate;

  void InitActivity(const JSON& stores);
  void receiveCashInEvent(const JSON::Value& activity) const;
  bool offersFirstPayRebate() const;  // to this player
};
