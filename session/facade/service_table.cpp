#include "session/facade/service_table.h"

#include <stdexcept>

#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "session/socket/protocol.h"
#include "session/web/web_server.h"

namespace {

template <class Kind>
struct StandIn : Kind {
  explicit StandIn(QOR& qor) {
    qor.onLogin.push_back([](const std::string&, const std::function<void()>& done) { done(); });
  }
};

// Holds profile and money, and hears when the server wants the player out.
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

  void setProfile(const JSON& profile) override {
    takeProfile(profile);
    loginLocation = profile["location"].json();
  }
  void GetProfile(std::function<void(const JSON&)> next) override {
    qor_.webserver->getProfile(*this, gid, "", 0, [this, next = std::move(next)](int error, const JSON& profile) {
      if (error != 0 || !profile) return qor_.error_callback();
      takeProfile(profile);
      next(profile);
    });
  }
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

template <class Made>
std::unique_ptr<Service> make(QOR& qor) {
  if constexpr (std::is_constructible_v<Made, QOR&>) return std::make_unique<Made>(qor);
  else return std::make_unique<Made>();
}

// False when the service is not of the kind that the facade expects there.
template <auto field>
bool placeAt(QOR& qor, Service& service) {
  qor.*field = dynamic_cast<std::remove_reference_t<decltype(qor.*field)>>(&service);
  return qor.*field != nullptr;
}

struct Row {
  std::string_view name;
  std::unique_ptr<Service> (*standIn)(QOR&) = make<StandIn<Service>>;
  bool (*place)(QOR&, Service&) = nullptr;
};

constexpr Row rows[] = {
    {"Auth", make<AuthService>, placeAt<&QOR::auth>},
    {"User", make<StandInUser>, placeAt<&QOR::user>},
    {"Mail", make<StandIn<MailService>>, placeAt<&QOR::mail>},
    {"Slot", make<StandIn<SlotService>>, placeAt<&QOR::slot>},
    {"Chat", make<StandIn<ChatService>>, placeAt<&QOR::chat>},
    {"Marquee", make<StandIn<MarqueeService>>},
    {"GParty", make<StandIn<GPartyService>>, placeAt<&QOR::gparty>},
    {"Jackpot", make<StandIn<JackpotService>>, placeAt<&QOR::jp>},
    {"Store", make<StandIn<StoreService>>, placeAt<&QOR::store>},
    {"StorePackage"},
    {"GoldMary"},
    {"Setting", make<Service>},
    {"Revive"},
    {"Bank", make<StandIn<BankService>>, placeAt<&QOR::bank>},
    {"Send"},
    {"SellGold"},
    {"Rank"},
    {"Activity", make<StandIn<ActivityService>>},
    {"ActivityNew"},
    {"PluginGame", make<StandIn<PluginGameService>>, placeAt<&QOR::pluginGame>},
    {"Agency"},
};

}  // namespace

void ServiceTable::fill(const std::string& row, Make make) {
  if (std::ranges::count(rows, row, &Row::name) == 0) throw std::logic_error("there is no service \"" + row + "\"");
  const bool isNew = filled_.try_emplace(row, std::move(make)).second;
  if (!isNew) throw std::logic_error("there are two services named \"" + row + "\"");
}

void ServiceTable::makeAll(QOR& qor, std::vector<std::unique_ptr<Service>>& made) const {
  for (const Row& row : rows) {
    const std::string name(row.name);
    const auto own = filled_.find(name);
    made.push_back(own == filled_.end() ? row.standIn(qor) : own->second(qor));
    if (row.place && !row.place(qor, *made.back())) {
      throw std::logic_error("the service \"" + name + "\" does not derive from the class of its row");
    }
  }
}
