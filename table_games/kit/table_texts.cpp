/*
 * Fetches the tables' shared texts, formats money, and announces a late bet as a prompt while no
 * window is counted, as an alert otherwise.
 */
#include "table_games/kit/table_texts.h"

#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/window_manager.h"

TextTable tableTexts() { return global().tool.texts("common", "Tables"); }

std::string tableMoney(double amount) { return formatNumber(amount, common().getPluginGameValueFormat()); }

void tellTooLate() {
  const std::string text = tableTexts().message("tooLate_msg");
  if (WindowManager::count() == 0) WindowManager::Prompt(text, false);
  else WindowManager::Alert(text);
}
