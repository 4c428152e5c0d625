// The window in which a player tops up the money he plays with.
#pragma once

#include "shell/common/common_manager.h"
#include "shell/windows/window_base.h"

class OpenTopMoneyUI : public WindowBase {
public:
  static void describe(ClassTable<OpenTopMoneyUI>& table) {
    table.base<WindowBase>()
        .field("chip_icon", &OpenTopMoneyUI::chip_icon_)
        .field("coin_icon", &OpenTopMoneyUI::coin_icon_)
        .operation("goToStore", &OpenTopMoneyUI::goToStore);
  }

  void Open() override {
    chip_icon_->show();
    coin_icon_->hide();
    WindowBase::Open();
  }
  void goToStore() {
    Close();
    common().OpenStore();
  }

private:
  Ref<Node> chip_icon_, coin_icon_;
};
