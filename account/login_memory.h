// What the device remembers of the last login, so that the next start gets in without a touch.
//
// Passwords and guest codes go to the protected store, names to the settings. No other code reads or writes them.
#pragma once

#include "session/facade/services.h"

struct LoginMemory {
  using LOGINTYPE = UserService::LOGINTYPE;

  // The kind of login that was tried last, by name: "playNow", "QOR", "FB"; empty on a new device.
  static std::string type();
  static void setType(LOGINTYPE type);
  // The same after a way to log in was bound.
  static void setBound(LOGINTYPE type);

  static std::string account();
  static void setAccount(const std::string& account);
  static std::string password();
  static void setPassword(const std::string& password);
  static std::string fbid();
  static void setFbid(const std::string& fbid);

  // Under it the player goes on as the same guest.
  static std::string guestCode();
  static void setGuestCode(const std::string& code);

  // Whether the last login can be repeated without the player.
  static bool canRepeat();
  // After a logout it can't, until the next login.
  static void logIn();
  static void logOut();
};
