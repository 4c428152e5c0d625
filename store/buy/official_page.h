// Packs of chips that are paid in the platform's shop. They arrive with the answer, not by push.
#pragma once

#include "shell/media/bgm_manager.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"
#include "shell/windows/window_manager.h"
#include "store/buy/buy_ui.h"
#include "store/buy/product_page.h"

class buyOfficialUI : public ProductPage {
public:
  static void describe(ClassTable<buyOfficialUI>& table) { table.base<ProductPage>(); }

private:
  void orderTaken(const JSON& reply) override {
    constexpr const char* key = "buySuccess_format";
    WindowManager::Alert(tableOf(key).format(key, reply["chip"].d() + reply["bonusChip"].d()));
    global().bgmManager->playCoins();
    hub().checkStoreRule(true);
    hub().UpdateGold();
    topBar()->refreshMoney();
  }
};
