// The player's settings and choices about the account, carried to the servers. It has no window and no guard against a
// second request: the windows that call it have their own.
//
// Codes of the servers reach the caller unchanged. A reply with "flags" replaces the player's, whatever its code.
#pragma once

#include "engine/base/event.h"
#include "models/login_part.h"
#include "session/facade/services.h"

class Setting : public Service, LoginPart {
public:
  using TakeCode = std::function<void(int error)>;
  // Refusals that need no server.
  enum Refusal { socialLoginFailed = 203, alreadyBound = 206, noNumber = 207, numberRefused = 208, tooEarly = 209 };

  explicit Setting(QOR& session) : LoginPart(session) {}

  // ---- music and sounds
  static bool bgm();
  static void setBgm(bool on);
  static bool se();
  static void setSe(bool on);

  // ---- the phone
  std::string bindCode, bindPhone;              // country and number that codes are sent to
  int lastSendSmsTime = 0, canSendSmsTime = 0;  // in the server's time
  int sendCount = -1, sendMax = -1;
  void InitPhoneData(const std::string& code, const std::string& number);
  void ClearPhoneData() { InitPhoneData("", ""); }
  bool isBinding() const { return !bindCode.empty() && !bindPhone.empty(); }
  // Asks for a code, to bind the number or else for the bound one. A failure without a reason ends the session.
  void SendSms(const Tracked& owner, bool isBind, const std::string& language, Completion next);
  void checkPhoneBindCount(const Tracked& owner, TakeCode next);
  void serverSendSMS(const Tracked& owner, const std::string& language, Completion next);
  void accountBindPhone(const Tracked& owner, const std::string& smsCode, Completion next);
  double getBindGold() const { return bindPhoneGold_value; }  // the reward for it
  void InitBindPhoneRule(double gold) { bindPhoneGold_value = gold; }

  // ---- a further way to log in: the social network's if `fbid` is given, else account and password. On success the
  // reply also has "bindData", which was sent, and "isSecondBind".
  void bindAccount(const Tracked& owner, const std::string& language, const std::string& account,
                   const std::string& password, const std::string& fbid, const std::string& agency,
                   const std::string& channel, Completion callback);
  void bindFB(const Tracked& owner, const std::string& language, const std::string& agency, const std::string& channel,
              Completion callback);

  // ---- the second password, or codes by SMS in its place
  void setSecondPWD(const Tracked& owner, const std::string& password, Completion callback);
  void updateSecondPWD(const Tracked& owner, const std::string& oldPWD, const std::string& newPWD, Completion callback);
  void setPhonePWD(const Tracked& owner, Completion callback);

  // ---- switches
  void setPrivacyLoginTime(const Tracked& owner, bool flag, TakeCode callback);
  void setPrivacyBigWinShow(const Tracked& owner, bool flag, TakeCode callback);
  void setAutoExchange(const Tracked& owner, bool flag, TakeCode callback);

  // ---- leaving. `next` does not run if the player chooses to stay at the machine.
  void Logout(std::function<void()> next);
  // A slot game sets this while the player sits at a machine, and answers whether the player has left it.
  Hook<void(int openType, std::function<void(bool leaves)> answer)> logoutKeepEvent;

private:
  std::string tel() const { return bindCode + "_" + bindPhone; }
  void setSwitch(const Tracked& owner, const char* route, bool flag, TakeCode callback);

  double bindPhoneGold_value = 0;
};

// That of the present session.
Setting& setting();
