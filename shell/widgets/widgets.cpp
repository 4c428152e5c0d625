/*
 * Registers the widgets under the names that layouts use for them.
 */
#include "shell/widgets/widgets.h"

#include "shell/widgets/amount_field.h"
#include "shell/widgets/choose_object_ui.h"
#include "shell/widgets/count_down_ui.h"
#include "shell/widgets/list_btn_item_ui.h"
#include "shell/widgets/option_btn_ui.h"
#include "shell/widgets/page_btn_manager.h"
#include "shell/widgets/reward_slots.h"

// Has to run before a layout with one of these widgets is built. Parts such as PageBtnUI need a
// line of their own, as they are components too.
void registerListWidgets() {
  registerComponent<AmountField>("AmountField");
  registerComponent<ChooseObjectUI>("ChooseObjectUI");
  registerComponent<chooseObjectItemUI>("chooseObjectItemUI");
  registerComponent<countDownUI>("countDownUI");
  registerComponent<listBtnItemUI>("listBtnItemUI");
  registerComponent<OptionBtnUI>("OptionBtnUI");
  registerComponent<PageBtnManager>("PageBtnManager");
  registerComponent<PageBtnUI>("PageBtnUI");
  registerComponent<RewardSlots>("RewardSlots");
}
