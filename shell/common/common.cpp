/*
 * Ties component classes to the names that layouts use, and enters the windows that the shell
 * itself brings.
 */
#include "shell/common/common.h"

#include "shell/common/common_manager.h"
#include "shell/common/game_history_item_ui.h"
#include "shell/common/open_top_money_ui.h"
#include "shell/door.h"

void registerCommon() {
  registerComponent<CommonManager>("CommonManager");
  registerComponent<gameHistoryItemUI>("gameHistoryItemUI");
  registerComponent<OpenTopMoneyUI>("OpenTopMoneyUI");
}

void registerShellWindows() {
  using enum WindowEntry::Counts;
  // Nowhere keeps this window out of `commonAllClose`, and without `closes` CloseAll passes it by.
  registerWindow({.name = "OpenTopMoneyUI", .layout = "top_money", .closes = false, .counts = Nowhere});
  registerWindow({.name = "chooseWindow", .layout = "choose_window"});
  registerWindow({.name = "chooseWindow_p", .layout = "choose_window_upright", .closes = false});
  // `counts` follows from `assistant` here, so `commonAllClose` takes no notice of this window.
  registerWindow({.name = "qrCode", .layout = "qr_code", .assistant = true});
}
