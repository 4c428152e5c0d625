// The player of a session without the rooms further down: holds profile and money, and hears when the server wants him
// out.
#pragma once

#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "session/socket/protocol.h"
#include "session/web/web_server.h"

// Hangs a step on qor.onLogin that reads the VIP rules and subscribes to LEAVE and MAINTAIN_MSG
// before it calls done, so that the login can go on. Profiles come in through setProfile or
// GetProfile, and both hand them to takeProfile, which fills userdata and the balances. The hooks
// keep pointers to this object and to qor, so both must outlive the logins.
struct StandInUser : UserService {
  explicit StandInUser(QOR& qor) : qor_(qor) {
    qor.onLogin.push_back([this, &qor](const std::string&, const std::function<void()>& done) {
      updateUserVipData(qor.sysConfig_json);
      qor.On(*this, Protocol::On::LEAVE, [&qor](const JSON&) {
        qor.isLogin = false;
        qor.doubleLogin_callback();
      });
      qor.On(*this, Protocol::On::MAINTAIN_MSG, [&qor](const JSON& event) {
        qor.pushMsg_action(event["msg"].str(), "");
      });
      done();
    });
  }

  USERSTATE state = USERSTATE::LOBBY;
  USERSTATE getUserState() const override { return state; }

  void setProfile(const JSON& profile) override {
    takeProfile(profile);
    loginLocation = profile["location"].json();
  }
  void GetProfile(std::function<void(const JSON&)> next) override {
    qor_.webserver->getProfile(*this, gid, "", 0, [this, next = std::move(next)](int error, const JSON& profile) {
      // After an error or with an empty profile only error_callback runs, and next is not called.
      if (error != 0 || !profile) return qor_.error_callback();
      takeProfile(profile);
      next(profile);
    });
  }
  // The highest level is one less than the number of rules: eight rules give 7.
  void updateUserVipData(const JSON& configuration) override { vip_max = configuration["vipRule"].count() - 1; }
  int level() const override { return userdata.lv(); }
  int vip() const override { return userdata.vip; }
  double assets() const override { return player_gold + player_chip + mac_gold + mac_chip; }

private:
  void takeProfile(const JSON& profile) {
    userdata.gid = profile["gid"].str();
    userdata.nickname = profile["nickname"].str();
    userdata.reallv = profile["level"].i();
    userdata.vip = profile["vip"].i();
    userdata.flags = profile["flags"].str();
    player_gold = profile["gold"].d();
    player_chip = profile["chip"].d();
    player_gem = profile["gem"].d();
  }

  QOR& qor_;
};
