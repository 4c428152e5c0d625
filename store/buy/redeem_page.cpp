#include "store/buy/redeem_page.h"

#include "engine/text/label.h"
#include "engine/widgets/input.h"
#include "models/store/redeem_gateway.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/media/bgm_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"
#include "shell/windows/window_manager.h"
#include "store/buy/buy_ui.h"
#include "store/buy/store_texts.h"

namespace {

constexpr int codeEmpty = 203;

}  // namespace

void buyRedeemUI::describe(ClassTable<buyRedeemUI>& table) {
  table.field("cash_input", &buyRedeemUI::cash_input_)
      .field("activityTip_lab", &buyRedeemUI::activityTip_lab_)
      .operation("ClickSend", &buyRedeemUI::ClickSend)
      .operation("ClickActivity", &buyRedeemUI::ClickActivity);
}

void buyRedeemUI::fill() {
  const std::string tip = global().config.appIntroduce_json["activity"]["redeem"]["tip"].text();
  activityTip_lab_->setText(tip.empty() ? message("fan_url") : tip);
}

void buyRedeemUI::ClickSend() {
  const std::string code = cash_input_->text();
  if (code.empty()) return buyCallback(codeEmpty, nullptr);
  dynamic_cast<Store2Redeem&>(*targetStore_).BuyProduct(*this, code, std::bind_front(&buyRedeemUI::buyCallback, this));
}

void buyRedeemUI::ClickActivity() { common().OpenActivity(); }

void buyRedeemUI::buyCallback(int error, const JSON&) {
  if (error == 0) return openSuccessWindow();
  if (error == Store::busy) return hub().buyTooFast();
  if (error == Store::offline) return tellOffline();
  if (alertResult(error)) return;
  const std::string configured = BuyUI::configuredError(error);
  if (configured.empty()) global().QOR->error_callback();
  else WindowManager::Alert(configured);
}

void buyRedeemUI::openSuccessWindow() {
  topBar()->UpdateVip();
  cash_input_->setText("");
  global().bgmManager->playCoins();
  WindowManager::Alert(message("success"));
}
