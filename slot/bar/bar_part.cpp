/*
 * Helpers for components on the bar, built on the node tree and the shell.
 */
#include "slot/bar/bar_part.h"

#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"
#include "shell/windows/window_manager.h"
#include "slot/bar/slot_button_controller.h"

SlotButtonController& BarPart::barOf(const Component& part) {
  // The part must sit on or below the controller's node, since the result is used unchecked.
  return *part.node().getInParents<SlotButtonController>();
}

bool BarPart::isUpright() {
  // Without a top bar the game counts as not upright.
  const auto* top = global().top ? global().top->get<TopBar>() : nullptr;
  return top && top->viewType() == TopBar::TYPE::Portrait;
}

void BarPart::prompt(const std::string& text) { WindowManager::Prompt(text, false); }

std::string BarPart::money(double amount) { return formatNumber(amount, common().getSlotGameValueFormat()); }
