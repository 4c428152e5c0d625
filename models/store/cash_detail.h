// How much gold may be cashed out, and why not more: each purchase is free to leave once enough has been bet.
#pragma once

#include <functional>
#include <vector>

#include "engine/base/ref.h"
#include "session/fresh.h"
#include "session/json/json.h"

class QOR;

class Store2CashDetail : public Tracked {
public:
  struct DETAILRECORD {
    bool isGet;
    int createdTime;
    double payGold, freeGold;
    double nowPoint, targetPoint;
    float degree;  // of the progress, from 0 to 1
  };

  explicit Store2CashDetail(QOR& session) : qor_(session) {}

  void Install() { getRecord(*this, {}); }
  // Reloads unless the records are current. After a failure the list is empty and the allowance is the last one.
  void getRecord(const Tracked& owner, std::function<void()> next);
  void setRecordDirty() { recordIsUpdate_.hasChanged(); }

  double returnGoldCanCash() const { return validAmount_; }  // that in the safe included
  std::vector<DETAILRECORD> recordList;

private:
  void initDetailData(const JSON::Value& element);

  QOR& qor_;
  double validAmount_ = 0;
  Fresh recordIsUpdate_;
};
