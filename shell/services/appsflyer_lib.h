// Tells through which advertisement the player has found the client. No such service is asked on any platform yet, so
// every answer is empty and comes at once.
#pragma once

#include <functional>
#include <string>

struct AppsflyerLib {
  using Take = std::function<void(const std::string&)>;

  static std::string getAppsFlyerID() { return ""; }  // of this installation; goes with every login
  static void getAppsFlyerADID(const Take& next) { next(""); }
  static void getAppsflyerMediaSource(const Take& next) { next(""); }
};
