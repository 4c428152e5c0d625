/*
 * Supplies the services of a session whose login part is only to answer at once. Each adds a
 * handler to the session's `onLogin` list while it is constructed, and that handler calls `done`
 * straight away. The one for the user does more: in its handler it reads the VIP table and
 * subscribes to two server pushes, and outside the login it copies profiles into its own fields.
 */
#include "session/facade/stand_ins.h"

#include "session/socket/protocol.h"
#include "session/web/web_server.h"

namespace {

template <class Kind>
struct StandIn : Kind {
  // The handler captures nothing, so it does not depend on how long this object lives.
  explicit StandIn(QOR& qor) {
    qor.onLogin.push_back([](const std::string&, const std::function<void()>& done) { done(); });
  }
};

// Holds profile and money, and hears when the server wants the player out.
struct User : UserService {
  explicit User(QOR& qor) : qor_(qor) {
    // Keeps `this`, so the service must outlive the handlers in the session's list.
    qor.onLogin.push_back([this, &qor](const std::string&, const std::function<void()>& done) {
      // Done here and not in the constructor, because the login loads the configurations before
      // the services take their part.
      updateUserVipData(qor.sysConfig_json);
      qor.On(Protocol::On::LEAVE, [&qor](const JSON&) {
        // Cleared before the callback, which therefore already finds the session logged out.
        qor.isLogin = false;
        qor.doubleLogin_callback();
      });
      qor.On(Protocol::On::MAINTAIN_MSG, [&qor](const JSON& event) { qor.pushMsg_action(event["msg"].str(), ""); });
      done();
    });
  }

  void setProfile(const JSON& profile) override {
    takeProfile(profile);
    // Only a profile that is set brings a location; one fetched by `GetProfile` leaves the old one
    // in place.
    loginLocation = profile["location"].json();
  }
  void GetProfile(std::function<void(const JSON&)> next) override {
    qor_.webserver->getProfile(gid, "", 0, [this, next = std::move(next)](int error, const JSON& profile) {
      // On an error, or a reply without a document, `next` is not called and the fields keep their
      // values.
      if (error != 0 || !profile) return qor_.error_callback();
      takeProfile(profile);
      next(profile);
    });
  }
  // The last position in the table: 11 entries give 10.
  void updateUserVipData(const JSON& configuration) override { vip_max = configuration["vipRule"].count() - 1; }
  int level() const override { return userdata.lv(); }
  int vip() const override { return userdata.vip; }
  double assets() const override { return player_gold + player_chip + mac_gold + mac_chip; }

private:
  // Missing members read as 0 or empty, so an incomplete profile overwrites what was known.
  // `mac_gold` and `mac_chip`, which `assets` counts too, are left alone.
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

template <class Made>
std::unique_ptr<Service> make(QOR& qor) {
  return std::make_unique<Made>(qor);
}

}  // namespace

// As constructors add the login handlers, this order is also the order of the handlers in
// `onLogin`.
std::vector<QOR::MakeService> standIns() {
  const auto plain = make<StandIn<Service>>;
  return {
      make<User>,
      make<StandIn<MailService>>,
      make<StandIn<SlotService>>,
      make<StandIn<ChatService>>,
      make<StandIn<MarqueeService>>,
      make<StandIn<GPartyService>>,
      make<StandIn<JackpotService>>,
      make<StandIn<StoreService>>,
      plain,  // StorePackage
      plain,  // GoldMary
      // Setting does nothing at the login
      plain,  // Revive
      make<StandIn<BankService>>,
      plain,  // Send
      plain,  // SellGold
      plain,  // Rank
      make<StandIn<ActivityService>>,
      plain,  // ActivityNew
      make<StandIn<PluginGameService>>,
      plain,  // Agency
  };
}
