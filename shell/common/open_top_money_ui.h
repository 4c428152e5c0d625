// The window in which a player tops up the money he plays with.
#pragma once

#include "shell/common/shared_window.h"

class OpenTopMoneyUI : public SharedWindow {
public:
  static void describe(ClassTable<OpenTopMoneyUI>& table) {
    table.base<SharedWindow>()
        .field("chip_icon", &OpenTopMoneyUI::chip_icon_)
        .field("coin_icon", &OpenTopMoneyUI::coin_icon_)
        .operation("Close", &OpenTopMoneyUI::Close);
  }

  void Open() override {
    chip_icon_->show();
    coin_icon_->hide();
    SharedWindow::Open();
  }

private:
  Ref<Node> chip_icon_, coin_icon_;
};
