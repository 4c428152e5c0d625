// What the operator wants to know of the players' ways through the client.
#pragma once

#include "shell/services/facebook_lib.h"

struct AnalyticsLib {
  // A new account; `type` is the channel through which the player came.
  static void LogRegister(const std::string& type) { FacebookLib::LogRegisterEvent(type); }
  static void LogPurchase(float price, const std::string& currency, const std::string& gateWay) {
    FacebookLib::logPurchaseEvent(price, currency, gateWay);
  }
  static void LogVIP(int /*vip*/) {}  // nobody asks for it yet
  // The player has come so far that all stores are open.
  static void LogOpenAllStore() { FacebookLib::logOpenAllStore(); }
};
