/*
 * Shows the store's purchases and cash-outs as pooled rows and redraws a row when its record
 * changes. Open asks for the store's information first and for the records second. The records are
 * then filtered, filled into rows, and the rows in use are remembered. A record reported by the
 * store finds its row by the transaction's ID; Install has to run first, since it sets the handler
 * for that.
 */
#include "profile/user/buy_record_ui.h"

#include "engine/base/owned.h"
#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

namespace {

// The position is the record's state as a number, so the order must match the states in
// Store::RECORD. The entries are message keys, and stateColours_ needs a colour at each of the
// same positions.
constexpr std::array stateNames{"Buy_Wait",      "Buy_Completed", "Buy_Failed",     "Cash_Wait",
                                "Cash_Accepted", "Cash_Denied",   "Cash_Completed", "Cash_Failed"};

}  // namespace

void userBuyRecordItemUI::describe(ClassTable<userBuyRecordItemUI>& table) {
  using Self = userBuyRecordItemUI;
  table.field("time_lab", &Self::time_lab_)
      .field("type_lab", &Self::type_lab_)
      .field("channel_lab", &Self::channel_lab_)
      .field("channelID_lab", &Self::channelID_lab_)
      .field("cash_lab", &Self::cash_lab_)
      .field("gold_lab", &Self::gold_lab_)
      .field("state_lab", &Self::state_lab_)
      .field("id_lab", &Self::id_lab_)
      .field("stateColours", &Self::stateColours_);
}

void userBuyRecordItemUI::InitData(int index, const Store::RECORD& record) {
  // Even rows get one picture and odd rows the other: 0 "card", 1 "row", 2 "card". It is set here
  // because UpdateData does not know the index.
  node().get<Sprite>()->setPicture(index % 2 == 0 ? "card" : "row");
  txnID = record.id;
  UpdateData(record);
}

void userBuyRecordItemUI::UpdateData(const Store::RECORD& record) {
  const TextTable texts = global().tool.texts("common", "UserUI");
  // The cast turns a negative state into a huge index, so at() below throws for it, as it does for
  // 8 and above.
  const auto state = static_cast<std::size_t>(record.state);
  time_lab_->setText(timeText(record.startTime, texts.format("time_format")));
  type_lab_->setText(texts.message(record.isBuy ? "buyin_msg" : "cashout_msg"));
  cash_lab_->setText(texts.format("cash_format", record.price.toDouble()));
  gold_lab_->setText(texts.format("gold_format", record.gold));
  state_lab_->setText(texts.message(stateNames.at(state)));
  state_lab_->setColour(stateColours_.at(state));
  id_lab_->setText(record.id);
  channel_lab_->setText(record.isBuy ? inPlayersLanguage(Store::listEntry(record.gateway)["name"]) : record.bankName);
  // A cash-out leaves this empty, as its bank name already stands in the channel label.
  channelID_lab_->setText(!record.isBuy ? "" : record.bankName.empty() ? "---" : record.bankName);
}

void userBuyRecordUI::describe(ClassTable<userBuyRecordUI>& table) {
  table.field("page", &userBuyRecordUI::page_).operation("clickService", &userBuyRecordUI::clickService);
}

void userBuyRecordUI::Install() {
  store().onRecordUpdateEvent = owned(*this, [this](const Store::RECORD& record) { updateData(record); });
}

void userBuyRecordUI::Open() {
  node().show();
  const auto gatewaysArrived = [this](int error) {
    // False marks the empty list as not known, so that the page can tell a failed request from a
    // player without records.
    if (error != 0) return present({}, false);
    // Asked for only now, because present looks up each purchase's gateway in the store's list.
    store().updateRecord(*this, page_->ifStillWanted([this] {
      present(store().record_list, static_cast<bool>(store().recordIsUpdate));
    }));
  };
  page_->load([this, gatewaysArrived] { store().getStoreInfo(*this, page_->ifStillWanted(gatewaysArrived)); });
}

void userBuyRecordUI::Close() {
  page_->close();
  node().hide();
}

// Takes a copy, because it erases from it; the store's own list stays whole.
void userBuyRecordUI::present(std::vector<Store::RECORD> records, bool isKnown) {
  const auto isUnlisted = [](const Store::RECORD& one) { return one.isBuy && !Store::listEntry(one.gateway).exist(); };
  // Must come before the size and the indices are used. If the second of three records is an
  // unlisted purchase, rows 0 and 1 show the first and the third.
  std::erase_if(records, isUnlisted);
  // The pool hands its rows out again for other records, so the old list is dropped and fill
  // collects the rows in use.
  rows_.clear();
  const auto fill = [&](userBuyRecordItemUI& row, int index) {
    row.InitData(index, records[index]);
    rows_.emplace_back(&row);
  };
  page_->present(pool_, records.size(), fill, isKnown);
}

void userBuyRecordUI::updateData(const Store::RECORD& record) {
  // A record without a row, such as one that present has filtered out, changes nothing.
  for (const auto& row : rows_) {
    if (row->txnID == record.id) row->UpdateData(record);
  }
}

void userBuyRecordUI::clickService() { common().OpenChat(); }
