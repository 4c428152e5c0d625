// Texts that all windows of the store write in the same way.
#pragma once

#include "session/json/decimal.h"
#include "shell/root/text_table.h"

TextTable storeTexts(const std::string& table = "Store");

// For an order that was not sent, since the device has no network.
void tellOffline();

// With the decimals that it has: "USD 9.99", "VND 50,000".
std::string priceText(const std::string& currency, const Decimal& price);
// The format of that currency, such as "itemGoldUSD_format" for the pattern "itemGold{0}_format", else the usual one.
std::string formatKeyFor(const std::string& currency, std::string_view pattern, std::string_view usual);
