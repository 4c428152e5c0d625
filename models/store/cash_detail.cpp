/*
 * Fetches the allowance and the purchases that are still listed, and turns each into a record with
 * its betting progress.
 */
#include "models/store/cash_detail.h"

#include "engine/base/owned.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"

void Store2CashDetail::getRecord(const Tracked& owner, std::function<void()> next) {
  const auto goOn = owned(owner, std::move(next));
  if (recordIsUpdate_) return goOn();
  // The mark is taken when asking, not when answered, so that a `setRecordDirty` during the
  // request still leads to a reload.
  qor_.webserver->getGiftInfo(*this, [this, goOn, asked = recordIsUpdate_.now()](int error, const JSON& reply) {
    recordList.clear();
    if (error == 0) {
      recordIsUpdate_.isAsOf(asked);
      validAmount_ = reply["validAmount"].d();
      for (const auto& [_, element] : reply["list"]) initDetailData(element);
    }
    goOn();
  });
}

void Store2CashDetail::initDetailData(const JSON::Value& element) {
  constexpr int reached = 1;
  // A status above 1 is left out of the list.
  if (element["status"].i() > reached) return;
  const double now = element["betPoint"].d(), target = element["threshold"].d();
  // 50 bet of 200 gives a degree of 0.25, and 300 of 200 gives 1. With nothing bet it is 0, which
  // also avoids dividing 0 by 0.
  recordList.push_back({.isGet = element["status"].i() == reached || now >= target,
                        .createdTime = element["createdTime"].i(),
                        .payGold = element["paidAMT"].d(),
                        .freeGold = element["freeAMT"].d(),
                        .nowPoint = now,
                        .targetPoint = target,
                        .degree = now > 0 ? static_cast<float>(now / std::max(now, target)) : 0});
}
