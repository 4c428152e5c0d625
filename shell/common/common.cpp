#include "shell/common/common.h"

#include "shell/common/common_manager.h"
#include "shell/common/game_history_item_ui.h"
#include "shell/common/open_top_money_ui.h"

void registerCommon() {
  registerComponent<CommonManager>("CommonManager");
  registerComponent<AssistCommonManager>("AssistCommonManager");
  registerComponent<gameHistoryItemUI>("gameHistoryItemUI");
  registerComponent<OpenTopMoneyUI>("OpenTopMoneyUI");
}
