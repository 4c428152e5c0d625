/*
 * Keeps the last login on the device, so that the next start can repeat it. Plain settings hold
 * the type, account, social id and logout flag; passwords and guest codes go to the protected
 * store. canRepeat combines the flag, the type and the credentials that this type needs. logOut
 * blocks the repetition but leaves the account, its password and the guest code readable.
 */
#include "account/login_memory.h"

#include "engine/device/secrets.h"
#include "engine/device/settings.h"
#include "engine/engine.h"

namespace {

constexpr const char* typeKey = "LastLoginType";
constexpr const char* accountKey = "LastLoginAccount";
constexpr const char* fbidKey = "LastLoginFbID";
constexpr const char* logoutKey = "LastHaveLogout";
constexpr const char* superLoginProvisionKEY = "SUPERLOGIN";

// In the protected store. The guest code stands under three of them: a logout ends only the one for the next start.
constexpr const char* passwordKey = "LastLoginPWD";
constexpr const char* guestStartKey = "LastLoginIMEI";
constexpr const char* guestAccountKey = "qorSuperPlayAccount";
constexpr const char* guestCodeKey = "qorSuperPlayPassword";

// Indexed by the number of the LOGINTYPE, so the order must match that enum. canRepeat compares
// with the same texts, and values already stored on devices depend on them.
constexpr const char* typeNames[] = {"playNow", "QOR", "FB"};

Settings& settings() { return engine().settings(); }
Secrets& secrets() { return engine().secrets(); }

}  // namespace

std::string LoginMemory::type() { return settings().text(typeKey); }
void LoginMemory::setType(LOGINTYPE type) { settings().set(typeKey, typeNames[static_cast<int>(type)]); }
void LoginMemory::setBound(LOGINTYPE type) {
  setType(type);
  settings().set(superLoginProvisionKEY, 0);
}

std::string LoginMemory::account() { return settings().text(accountKey); }
void LoginMemory::setAccount(const std::string& account) { settings().set(accountKey, account); }
std::string LoginMemory::password() { return secrets().get(passwordKey); }
void LoginMemory::setPassword(const std::string& password) { secrets().set(passwordKey, password); }
std::string LoginMemory::fbid() { return settings().text(fbidKey); }
void LoginMemory::setFbid(const std::string& fbid) { settings().set(fbidKey, fbid); }

std::string LoginMemory::guestCode() { return secrets().get(guestCodeKey); }
void LoginMemory::setGuestCode(const std::string& code) {
  // The three entries are written together, so a guest login after a logout also restores the one
  // that canRepeat reads.
  for (const char* key : {guestAccountKey, guestCodeKey, guestStartKey}) secrets().set(key, code);
}

bool LoginMemory::canRepeat() {
  // The flag comes first because a logout leaves account and password in place, and these alone
  // would pass the test below.
  if (settings().whole(logoutKey) != 0) return false;
  const std::string last = type();
  if (last == "playNow") return !secrets().get(guestStartKey).empty();
  if (last == "QOR") return !account().empty() && !password().empty();
  // An empty or unknown type ends here as false.
  return last == "FB" && !fbid().empty();
}

// Clears only the flag. Credentials that logOut has emptied must be stored again before canRepeat
// can succeed with them.
void LoginMemory::logIn() { settings().set(logoutKey, 0); }

void LoginMemory::logOut() {
  // guestCode() reads another entry, so the guest can still return to the same account by choosing
  // to.
  secrets().set(guestStartKey, "");
  setFbid("");
  settings().set(logoutKey, 1);
}
