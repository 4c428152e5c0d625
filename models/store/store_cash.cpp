// The gateways through which gold leaves the wallet.
#include "models/store/cash_detail.h"
#include "models/store/send_to_player.h"
#include "models/store/store.h"
#include "models/store/vip_cash_out.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"

void Store::InitCashOut(const JSON& reply) {
  const JSON bank = reply["payout"]["BANK"].json();
  vipCashOut = bank ? std::make_shared<Store2VipCashOut>(exchangeRateOf(reply, bank), bank) : nullptr;
  cashDetail = bank ? std::make_shared<Store2CashDetail>(qor) : nullptr;
  if (cashDetail) cashDetail->Install();
  if (global().config.storeList_json["Send"].exist()) sendPlayer_->Install([this] { onGatewayOpened(); });
}

void Store::setCashDetailDirty() const {
  if (cashDetail) cashDetail->setRecordDirty();
}

Store2Send2Player* Store::sendPlayer() const { return sendPlayer_->checkCanOpen() ? sendPlayer_.get() : nullptr; }
