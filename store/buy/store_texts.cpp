#include "store/buy/store_texts.h"

#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/window_manager.h"

TextTable storeTexts(const std::string& table) { return global().tool.texts("common", table); }

void tellOffline() {
  WindowManager::Alert(global(), {.content = global().system_lan_json["noNetWork_msg"], .sign = {"sign_offline"}});
}

std::string formatKeyFor(const std::string& currency, std::string_view pattern, std::string_view usual) {
  const std::string own = formatText(pattern, currency);
  return storeTexts().hasFormat(own) ? own : std::string(usual);
}

std::string priceText(const std::string& currency, const Decimal& price) {
  const int decimals = price.decimals() == 1 ? 2 : price.decimals();
  const std::string figures = formatNumber(price.toDouble(), "N" + std::to_string(decimals));
  return storeTexts().format(formatKeyFor(currency, "itemPrice{0}_format", "itemPrice_format"), currency, figures);
}
