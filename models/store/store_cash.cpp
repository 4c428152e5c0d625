// The gateways through which gold leaves the wallet.
#include "models/store/cash_detail.h"
#include "models/store/send_to_player.h"
#include "models/store/store.h"
#include "models/store/vip_cash_out.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"

void Store::InitCashOut(const JSON& reply) {
  const JSON bank = reply["payout"]["BANK"].json();
  vipCashOut = bank ? std::make_shared<Store2VipCashOut>(exchangeRateOf(reply, bank), bank) : nullptr;
  cashDetail = bank ? std::make_shared<Store2CashDetail>(qor) : nullptr;
  if (cashDetail) cashDetail->Install();
  if (global().config.storeList_json["Send"].exist()) InitSend2Player();
}

void Store::setCashDetailDirty() const {
  if (cashDetail) cashDetail->setRecordDirty();
}

void Store::InitSend2Player() {
  if (!sendPlayer_) {
    sendPlayer_ = std::make_shared<Store2Send2Player>(qor);
    listenToTransfers();
  }
  sendPlayer_->Install([this] { onGatewayOpened(); });
}

Store2Send2Player* Store::sendPlayer() const {
  return sendPlayer_ && sendPlayer_->checkCanOpen() ? sendPlayer_.get() : nullptr;
}

void Store::listenToTransfers() {
  if (!sendPlayer_) return;
  sendPlayer_->recordIsUpdate.hasChanged();
  qor.On(*this, Protocol::On::SEND2PLAYER, [this](const JSON& data) {
    if (data.empty()) return;
    sendPlayer_->recordIsUpdate.hasChanged();
    pickUpCallback(data, [this, data](int, const JSON&) { onOfficialPayPushEvent("Send2Player", data); });
  });
}
