// The records of payments and payouts.
#include "engine/base/owned.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"

namespace {

using enum Store::RECORD::STATE;

// Keeps the list of payments and payouts and turns the server's status words into states. One
// updateRecord loads the whole list when it is stale and has InitRecord rebuild it; the other
// changes a single entry when its new status is told. The table serves both directions: "Failed"
// is Buy_Failed for a payment and Cash_Failed for a payout, while "Denied" gives Cash_Denied for
// either.
constexpr struct {
  std::string_view status;
  Store::RECORD::STATE purchase, payout;
} states[] = {
    {"Vendor_Completed", Buy_Wait, Cash_Accepted},
    {"Completed", Buy_Completed, Cash_Completed},
    {"Failed", Buy_Failed, Cash_Failed},
    {"Accepted", Cash_Accepted, Cash_Accepted},
    {"Denied", Cash_Denied, Cash_Denied},
};

}  // namespace

// A status that isn't in the table counts as still waiting, so a new word from the server never
// shows as done or failed.
Store::RECORD::STATE Store::returnRecordState(bool isBuy, std::string_view status) {
  for (const auto& row : states) {
    if (row.status == status) return isBuy ? row.purchase : row.payout;
  }
  return isBuy ? Buy_Wait : Cash_Wait;
}

void Store::updateRecord(const Tracked& owner, Next next) {
  const auto goOn = owned(owner, std::move(next));
  if (recordIsUpdate) return goOn();
  qor.webserver->getTransactionRecords(*this, [this, goOn, asked = recordIsUpdate.now()](int error, const JSON& reply) {
    if (error == 0) {
      InitRecord(reply["list"]);
      recordIsUpdate.isAsOf(asked);
    } else if (!recordIsUpdate) {
      record_list.clear();
    }
    goOn();
  });
}

void Store::InitRecord(const JSON::Value& list) {
  record_list.clear();
  for (const auto& [_, entry] : list) {
    const bool isBuy = entry["inOut"].i() == 0;
    // The gold includes the fee, each floored by itself: 10.6 and 0.6 make 10, not 11.
    record_list.push_back({.isBuy = isBuy,
                           .startTime = entry["requestTime"].i(),
                           .gateway = entry[entry.has("storeID") ? "storeID" : "gateway"].str(),
                           .bankCode = entry["channelCode"].text(),
                           .bankName = entry["channelName"].text(),
                           .price = Decimal(entry["amount"]),
                           .gold = Decimal(entry["gold"]).floor() + Decimal(entry["fee"]).floor(),
                           .id = entry["txnID"].text(),
                           .state = returnRecordState(isBuy, entry["status"].text())});
  }
}

void Store::updateRecord(const std::string& status, const std::string& txnID) {
  const auto record = std::ranges::find(record_list, txnID, &RECORD::id);
  // Without a listener the entry keeps its old state too, not just the event.
  if (!onRecordUpdateEvent || record == record_list.end()) return;
  record->state = returnRecordState(record->isBuy, status);
  onRecordUpdateEvent(*record);
}

int Store::returnBuyCount() const { return static_cast<int>(std::ranges::count(record_list, true, &RECORD::isBuy)); }
