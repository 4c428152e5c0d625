#include "session/facade/stand_ins.h"

#include "session/socket/protocol.h"

namespace {

template <class Kind>
struct StandIn : Kind {
  explicit StandIn(QOR& qor) {
    qor.onLogin.push_back([](const std::string&, const std::function<void()>& done) { done(); });
  }
};

// Hears when the server wants the player out.
struct User : UserService {
  explicit User(QOR& qor) {
    qor.onLogin.push_back([&qor](const std::string&, const std::function<void()>& done) {
      qor.On(Protocol::On::LEAVE, [&qor](const JSON&) {
        qor.isLogin = false;
        qor.doubleLogin_callback();
      });
      qor.On(Protocol::On::MAINTAIN_MSG, [&qor](const JSON& event) { qor.pushMsg_action(event["msg"].str(), ""); });
      done();
    });
  }
};

template <class Made>
std::unique_ptr<Service> make(QOR& qor) {
  return std::make_unique<Made>(qor);
}

}  // namespace

std::vector<QOR::MakeService> standIns() {
  const auto plain = make<StandIn<Service>>;
  return {
      make<User>,
      make<StandIn<MailService>>,
      make<StandIn<SlotService>>,
      make<StandIn<ChatService>>,
      plain,  // Marquee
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
      plain,  // Activity
      plain,  // ActivityNew
      make<StandIn<PluginGameService>>,
      plain,  // Agency
  };
}
