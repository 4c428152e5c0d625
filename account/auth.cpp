/*
 * Sends logins, registrations and password requests to the web server and keeps what a later login
 * needs. The three kinds of login build their request with SetLoginData and meet in Login, where
 * state_ admits one at a time. A successful answer passes through takeReply into the session's
 * user before the caller hears of it. reLogin picks the kind from the user's login type and reads
 * the credentials from LoginMemory. Registration shares state_ with the logins, while the two
 * password calls run independently of it.
 */
#include "account/auth.h"

#include "account/login_memory.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/text/format.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/services/agency_manager.h"
#include "shell/services/appsflyer_lib.h"

// Agency and channel stay empty because the "QOR" request has no fields for them; reLogin can
// therefore leave them out for this kind too.
void Auth::AccountLogin(const std::string& language, const std::string& account, const std::string& pwd,
                        Completion next) {
  Login(SetLoginData(language, UserService::LOGINTYPE::QOR, account, pwd, "", "", ""), std::move(next));
}

void Auth::FBLogin(const std::string& language, const std::string& token, const std::string& agency,
                   const std::string& channel, Completion next) {
  Login(SetLoginData(language, UserService::LOGINTYPE::FB, "", "", token, agency, channel), std::move(next));
}

void Auth::FastLogin(const std::string& language, const std::string& account, const std::string& pwd,
                     const std::string& agency, const std::string& channel, Completion next) {
  // Tested before the request is built, so a refusal leaves language_ and state_ as they were. The
  // answer comes before this call returns.
  if (!qor_.webserver->superLogin()) return next(-1, nullptr);
  Login(SetLoginData(language, UserService::LOGINTYPE::playNow, account, pwd, "", agency, channel), std::move(next));
}

void Auth::reLogin(Completion next) {
  // Login would drop a second call without an answer, so the state is tested here first and the
  // caller gets -1 instead. isLogin_ turns true with the first successful login and stays so.
  if (!isLogin_ || state_ == STATE::PING) return next(-1, nullptr);
  const std::string& agency = agency_.getNowAgency();
  const std::string& channel = agency_.getNowChannelCode();
  // A guest has one code that serves as both account and password, so it is passed twice. The
  // agency and channel are the current ones, not those of the earlier login.
  switch (qor_.user->login_type) {
    case UserService::LOGINTYPE::playNow:
      return FastLogin(language_, LoginMemory::guestCode(), LoginMemory::guestCode(), agency, channel, std::move(next));
    case UserService::LOGINTYPE::QOR:
      return AccountLogin(language_, LoginMemory::account(), LoginMemory::password(), std::move(next));
    case UserService::LOGINTYPE::FB: return FBLogin(language_, LoginMemory::fbid(), agency, channel, std::move(next));
  }
}

// Wraps the credentials in `sign` with the fields that logins and registrations have in common. It
// reads language_, so the caller must have set that before.
JSON Auth::info(const std::string& type, const JSON& sign) const {
  return {{"languages", language_},
          {"notifyToken", ""},
          {"type", type},
          {"deviceData", JSON::Parse({getDeviceID_0(), getDeviceID_1()})},
          {"version", qor_.version},
          {"sign", sign}};
}

JSON Auth::SetLoginData(const std::string& language, UserService::LOGINTYPE type, const std::string& account,
                        const std::string& pwd, const std::string& fbid, const std::string& agency,
                        const std::string& channel) {
  // Has to come before typed() runs, because info() takes the language from the member and would
  // otherwise send the previous one.
  language_ = language;
  // The type decides which arguments count and what they are called. For a guest, account becomes
  // "freeAccount" and pwd becomes "freeCode"; for FB both are ignored and fbid is sent instead.
  const auto typed = [&]() -> JSON {
    switch (type) {
      case UserService::LOGINTYPE::playNow:
        return info("FREE", {{"freeAccount", account},
                             {"freeCode", pwd},
                             {"upAgentCode", agency},
                             {"appsflyerID", AppsflyerLib::getAppsFlyerID()},
                             {"channelCode", channel}});
      case UserService::LOGINTYPE::QOR:
        return info("QOR", {{"account", account}, {"password", pwd}, {"appsflyerID", AppsflyerLib::getAppsFlyerID()}});
      case UserService::LOGINTYPE::FB:
        return info("FB", {{"facebookID", fbid},
                           {"upAgentCode", agency},
                           {"appsflyerID", AppsflyerLib::getAppsFlyerID()},
                           {"channelCode", channel}});
    }
    // Reached only by a value outside the three cases above.
    return nullptr;
  };
  const Vec2 screen = engine().screen().pixels();
  // The resolution is sent as text: a screen of 1920 by 1080 pixels gives "1920*1080".
  return {{"platform", qor_.platform},
          {"info", typed()},
          {"browserResolution", formatText("{0}*{1}", toWhole<int>(screen.x), toWhole<int>(screen.y))}};
}

void Auth::Login(const JSON& request, Completion next) {
  if (state_ == STATE::PING) return;
  state_ = STATE::PING;
  qor_.webserver->Auth(*this, request, [this, next = std::move(next)](int error, const JSON& reply) {
    // The order matters: next finds the user already filled in, and because state_ is idle again
    // by then, it may start another login itself.
    if (error == 0) takeReply(reply);
    state_ = STATE::IDLE;
    next(error, reply);
  });
}

void Auth::takeReply(const JSON& reply) {
  isLogin_ = true;
  UserService& user = *qor_.user;
  user.gid = reply["gid"].text();
  // The token and the promotion link are taken together or not at all. Without "vendorToken" the
  // user keeps the earlier values of both.
  if (reply.has("vendorToken")) {
    user.token = reply["vendorToken"].text();
    user.promotionLink = reply["promotionLink"].text();
  }
  // Account and password are replaced one by one, and only if the answer contains them.
  // accountMemoryUI prefers these two over the stored ones when neither is empty.
  if (reply["account"].exist()) account_ = reply["account"].str();
  if (reply["password"].exist()) pwd_ = reply["password"].str();
}

// Registering does not log in: isLogin_, the user and the account kept here stay unchanged, so the
// caller has to log in afterwards.
void Auth::AccountRegister(const std::string& language, const std::string& account, const std::string& pwd,
                           const std::string& agency, const std::string& channel, Completion next) {
  if (state_ == STATE::PING) return;
  state_ = STATE::PING;
  language_ = language;
  const JSON sign{{"account", account},
                  {"password", pwd},
                  {"upAgentCode", agency},
                  {"appsflyerID", AppsflyerLib::getAppsFlyerID()},
                  {"channelCode", channel}};
  const JSON request{{"platform", qor_.platform}, {"info", info("QOR", sign)}};
  qor_.webserver->Register(*this, request, [this, next = std::move(next)](int error, const JSON& reply) {
    state_ = STATE::IDLE;
    // A negative error goes to the facade alone and next is not called. Zero and positive errors
    // reach the caller.
    if (error < 0) qor_.error_callback();
    else next(error, reply);
  });
}

void Auth::forgetPWD(const std::string& account, Completion next) {
  // The initial maximum of 0 lets the first request through, since no limit is known yet. After an
  // answer with times 3 and repeatMax 3, the next call gets 206 without asking the server; with
  // times 2 it would still be sent.
  if (forgotPwdMaxCount > 0 && forgotPwdNowCount >= forgotPwdMaxCount) return next(206, nullptr);
  qor_.webserver->forgetPWD(*this, account, [this, next = std::move(next)](int error, const JSON& reply) {
    // The counters are taken from refusals as well as successes, whenever the answer contains
    // "times".
    if (reply.has("times")) {
      forgotPwdNowCount = reply["times"].i();
      forgotPwdMaxCount = reply["repeatMax"].i();
    }
    next(error, reply);
  });
}

void Auth::updatePWD(const std::string& account, const std::string& oldPWD, const std::string& newPWD,
                     Completion next) {
  // Holds its own copy of the new password, because the answer arrives after this function has
  // returned.
  const auto remember = [this, newPWD, next = std::move(next)](int error, const JSON& reply) {
    if (error == 0) LoginMemory::setPassword(pwd_ = newPWD);  // a lost connection logs in with it
    next(error, reply);
  };
  qor_.webserver->changePWD(*this, account, oldPWD, newPWD, remember);
}

std::string Auth::getDeviceID_0() const { return engine().installation("Device0"); }
std::string Auth::getDeviceID_1() const { return engine().installation("Device1"); }
