/*
 * Ties component classes of the control bar to the names under which layouts refer to them.
 * `registerBar` has to run before a layout that uses one of these names is loaded. It takes no
 * arguments and keeps no state of its own.
 */
#include "slot/bar/bar.h"

#include "slot/bar/bar_bet.h"
#include "slot/bar/bar_buttons.h"
#include "slot/bar/bar_good_time.h"
#include "slot/bar/bar_replay.h"
#include "slot/bar/bar_texts.h"
#include "slot/bar/bar_win.h"
#include "slot/bar/bet_entry.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "slot/bar/slot_button_bet_chooser.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/bar/slot_button_free_ui.h"
#include "slot/bar/slot_button_keep_ui.h"
#include "slot/bar/slot_button_reconnect_ui.h"
#include "slot/bar/spin_road.h"
#include "slot/bar/take_run.h"

// The name is a string that the compiler doesn't compare with the class beside it. Renaming a
// class therefore leaves its name here as it was, and a changed name has to be changed in the
// layouts too.
void registerBar() {
  registerComponent<AutoOptionUI>("AutoOptionUI");
  registerComponent<BarBet>("BarBet");
  registerComponent<BarButtons>("BarButtons");
  registerComponent<BarGoodTime>("BarGoodTime");
  registerComponent<BarReplay>("BarReplay");
  registerComponent<BarTexts>("BarTexts");
  registerComponent<BarWin>("BarWin");
  registerComponent<BetEntry>("BetEntry");
  registerComponent<PK_SlotButtonController>("PK_SlotButtonController");
  registerComponent<SlotButtonAutoUI>("SlotButtonAutoUI");
  registerComponent<SlotButtonBetChooser>("SlotButtonBetChooser");
  registerComponent<SlotButtonController>("SlotButtonController");
  registerComponent<SlotButtonFreeUI>("SlotButtonFreeUI");
  registerComponent<SlotButtonKeepUI>("SlotButtonKeepUI");
  registerComponent<SlotButtonReconnectUI>("SlotButtonReconnectUI");
  registerComponent<SpinRoad>("SpinRoad");
  registerComponent<TakeRun>("TakeRun");
}
