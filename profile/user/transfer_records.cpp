/*
 * Shows transfers of gold from the gateway's own list, which stays there between visits. Open
 * draws that list at once while it is marked as current, and otherwise has the gateway fetch it
 * first; both ways end in initData. Each row then turns one record into the player's own view of
 * it, as giver or as receiver.
 */
#include "profile/user/transfer_records.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "shell/common/written.h"
#include "store/buy/store_texts.h"

void cashSend2PlayerRecordItemUI::describe(ClassTable<cashSend2PlayerRecordItemUI>& table) {
  using Self = cashSend2PlayerRecordItemUI;
  table.field("give_obj", &Self::give_obj_)
      .field("receive_obj", &Self::receive_obj_)
      .field("id_lab", &Self::id_lab_)
      .field("time_lab", &Self::time_lab_)
      .field("gid_lab", &Self::gid_lab_)
      .field("gold_lab", &Self::gold_lab_)
      .field("bg_name", &Self::bg_name_)
      .field("giveColour", &Self::giveColour_)
      .field("receiveColour", &Self::receiveColour_);
}

void cashSend2PlayerRecordItemUI::InitData(int index, const std::string& timeFormat,
                                           const Store2Send2Player::TRANSFERRECORD& record) {
  node().get<Sprite>()->setPicture(bg_name_.at(static_cast<std::size_t>(index) % bg_name_.size()));
  give_obj_->setShown(record.isMySend);
  receive_obj_->setShown(!record.isMySend);
  id_lab_->setText(record.transferCode);
  time_lab_->setText(timeText(record.finishTime, timeFormat));
  // The other player's id is the one shown: the receiver's for gold that was sent, the sender's
  // for gold that came in.
  gid_lab_->setText(record.isMySend ? record.receiverGID : record.senderGID);
  gold_lab_->setText(goldText(static_cast<double>(record.gold)));
  gold_lab_->setColour(record.isMySend ? giveColour_ : receiveColour_);
}

void cashSend2PlayerRecordUI::describe(ClassTable<cashSend2PlayerRecordUI>& table) {
  table.field("page", &cashSend2PlayerRecordUI::page_);
}

void cashSend2PlayerRecordUI::Open(Store2Send2Player& gateway) {
  const auto present = [this, &gateway] { initData(gateway); };
  if (gateway.recordIsUpdate) return present();
  // The callback gets no records and reads them from the gateway, which is held by reference and
  // so must outlive the request.
  page_->load([this, &gateway, present] { gateway.getRecord(*this, page_->ifStillWanted(present)); });
}

void cashSend2PlayerRecordUI::initData(const Store2Send2Player& gateway) {
  const std::string timeFormat = storeTexts("UserUI").format("time_format");
  const auto& records = gateway.transferRecordList;
  const auto fill = [&](cashSend2PlayerRecordItemUI& row, int index) {
    row.InitData(index, timeFormat, records[index]);
  };
  // The mark is read again here, because a request may have changed it since Open looked.
  page_->present(pool_, records.size(), fill, static_cast<bool>(gateway.recordIsUpdate));
}
