#include "session/facade/service_table.h"

#include <stdexcept>

#include "session/facade/qor.h"
#include "session/facade/services.h"

namespace {

template <class Kind>
struct StandIn : Kind {
  // The handler counts as one step of the login, and the chain goes straight on from it.
  explicit StandIn(QOR& qor) {
    qor.onLogin.push_back([](const std::string&, const std::function<void()>& done) { done(); });
  }
};

template <class Made>
std::unique_ptr<Service> make(QOR& qor) {
  // A class that takes no facade, such as `AuthService`, is made without one and adds no login
  // handler.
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
    {"User", make<StandIn<UserService>>, placeAt<&QOR::user>},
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
    // The list owns the service before it is placed, so a throw here does not leak it.
    if (row.place && !row.place(qor, *made.back())) {
      throw std::logic_error("the service \"" + name + "\" does not derive from the class of its row");
    }
  }
}
