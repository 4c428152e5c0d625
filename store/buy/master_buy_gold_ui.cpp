#include "store/buy/master_buy_gold_ui.h"

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "models/bank/sell_gold.h"
#include "models/bank/send.h"
#include "models/player/user.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/widgets/amount_field.h"
#include "shell/windows/window_manager.h"
#include "store/buy/buy_ui.h"

namespace {

constexpr int noAmount = 399;

std::string lastKey() { return formatText("GID{0}LASTBUYVALUE", user().gid); }

BuyUI& storeWindow() { return *common().window<BuyUI>("store"); }

}  // namespace

void MasterBuyGoldUI::describe(ClassTable<MasterBuyGoldUI>& table) {
  table.base<WindowBase>()
      .field("masterName_lab", &MasterBuyGoldUI::masterName_lab_)
      .field("buy_input", &MasterBuyGoldUI::buy_input_)
      .field("upbound", &MasterBuyGoldUI::upbound_)
      .field("defaultBuy_value", &MasterBuyGoldUI::defaultBuy_value_)
      .operation("clickBuy", &MasterBuyGoldUI::clickBuy);
}

void MasterBuyGoldUI::Open() {
  if (checkIsBuying()) return tellOfPendingTransfer();
  WindowBase::Open();
  masterName_lab_->setText(user().userdata.masterName);
  buy_input_->setUpbound(upbound_);
  if (buy_input_->value() > 0) return;
  const int last = engine().settings().whole(lastKey());
  buy_input_->setValue(last != 0 ? last : defaultBuy_value_);
}

bool MasterBuyGoldUI::checkIsBuying() {
  const auto& pending = goldTransfer().transferingList;
  return std::ranges::count(pending, user().userdata.masterGID, &Send::TRANSFERDATA::senderGID) > 0;
}

void MasterBuyGoldUI::tellOfPendingTransfer() {
  const auto answer = [](bool isRight) {
    if (!isRight) global().NoFunctionAction();
  };
  WindowManager::Confirm(*this, texts().message("buyWindow_isBuying_msg"), texts().button("buyMsg_btn"),
                         texts().button("btn_ok"), answer);
}

void MasterBuyGoldUI::clickBuy() {
  if (isLoading()) return;
  const auto amount = static_cast<int>(buy_input_->value());
  if (amount < 1) return storeWindow().buyErrorMsg(noAmount);
  sellGold().buyGold(*this, amount, loading([this, amount](int error, const JSON&) {
    if (error != 0) return storeWindow().buyErrorMsg(error);
    engine().settings().set(lastKey(), amount);
    Close();
    promptSuccess("buy_success_msg");
  }));
}
