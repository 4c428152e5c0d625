// The login on the web: as a guest, with an account, or through the social network.
//
// It takes from the answer what the session needs and can repeat the last login by itself, from what the login screens
// have stored. One login or registration runs at a time: another call meanwhile is ignored and never answered. What
// servers answer goes to the caller unchanged.
#pragma once

#include <string>

#include "session/facade/services.h"

class AgencyManager;
class QOR;

class Auth : public AuthService {
public:
  Auth(QOR& qor, const AgencyManager& agency) : qor_(qor), agency_(agency) {}

  void AccountLogin(const std::string& language, const std::string& account, const std::string& pwd, Completion next);
  // `token` is the player's id in the social network.
  void FBLogin(const std::string& language, const std::string& token, const std::string& agency,
               const std::string& channel, Completion next);
  // As a guest; `pwd` is the guest code. Answers -1 while the gate admits no guests.
  void FastLogin(const std::string& language, const std::string& account, const std::string& pwd,
                 const std::string& agency, const std::string& channel, Completion next);
  // Repeats the last login, or answers -1 if there was none or another one is under way.
  void reLogin(Completion next) override;

  // A registration that no server answers ends the session through the facade's `error_callback`.
  void AccountRegister(const std::string& language, const std::string& account, const std::string& pwd,
                       const std::string& agency, const std::string& channel, Completion next);

  JSON SetLoginData(const std::string& language, UserService::LOGINTYPE type, const std::string& account,
                    const std::string& pwd, const std::string& fbid, const std::string& agency,
                    const std::string& channel) override;

  // Answers 206 once the server's limit for today is reached.
  void forgetPWD(const std::string& account, Completion next);
  void updatePWD(const std::string& account, const std::string& oldPWD, const std::string& newPWD, Completion next);

  // Two random texts that tell installations apart.
  std::string getDeviceID_0() const;
  std::string getDeviceID_1() const;

  // Of the last successful login.
  const std::string& account() const { return account_; }
  const std::string& pwd() const { return pwd_; }

  int forgotPwdNowCount = -1;
  int forgotPwdMaxCount = 0;  // 0: no limit known

private:
  enum class STATE { IDLE, PING };

  void Login(const JSON& request, Completion next);
  void takeReply(const JSON& reply);
  JSON info(const std::string& type, const JSON& sign) const;

  QOR& qor_;
  const AgencyManager& agency_;
  STATE state_ = STATE::IDLE;
  bool isLogin_ = false;
  std::string account_, pwd_;
  std::string language_;  // of the last request
};
