// A player in the lobby with every way to pay, on a device that only notes what it is asked to open.
#pragma once

#include "engine/widgets/input.h"
#include "models/player/user.h"
#include "models/store/store.h"
#include "practice/core/world.h"
#include "store/buy/buy_ui.h"
#include "store/buy/store_texts.h"
#include "tests/support/player_test.h"

class StoreTest : public PlayerTest {
protected:
  // Keeps each address and reports success, so the client goes on as if it had been opened.
  struct Browser : Device {
    std::vector<std::string> opened;
    bool open(const std::string& address) override { return opened.push_back(address), true; }
  };

  // The orders are handed down so that the server has them before the client starts. A test class
  // can put its own in the first place.
  explicit StoreTest(const char* firstOrder = R"({"do": "forget"})")
      : PlayerTest({firstOrder,
                    R"({"do": "reply", "route": "transaction/getStores", "sample": "all", "times": 0})",
                    R"({"do": "reply", "route": "storeList.json", "sample": "all"})"}) {
    // The engine takes the device over, so the plain pointer is taken first; it holds as long as
    // the engine keeps this device. The network is turned on again because the earlier call
    // reached the device that is replaced here.
    auto device = std::make_unique<Browser>();
    browser = device.get();
    engine.setDevice(std::move(device));
    engine.device().setNetwork(true);
    pass(2);
  }

  static BuyUI& hub() { return *common().window<BuyUI>("store"); }
  void openPage(const char* code) {
    hub().Open2Target(code);
    pass(0.5);
  }
  void press(const char* name) {
    tap(name);
    pass(0.4);
  }
  void type(const char* name, const std::string& text) { shown(name)->get<Input>()->setText(text); }
  std::string label(const char* name) const { return shown(name)->getInDescendants<Label>()->text(); }
  static std::string said(const char* key) { return storeTexts().message(key); }

  // Needs an order to have been seen, since back() needs a list that is not empty.
  JSON lastOrder() const { return JSON::Parse(practice.seen(createPayment).back().body); }
  practice::Money wallet() {
    practice::Money money;
    practice.with([&](practice::World& world) { money = world.players.withGid(user().gid)->ledger.wallet; });
    return money;
  }
  // The server answers so at its next load.
  void offer(const std::string& data) {
    // Drops the stores reply from the constructor, which would otherwise go on answering.
    practice.order(R"({"do": "forget"})");
    const JSON reply = practice::success(JSON::Parse(data));
    practice.order(JSON{{"do", "reply"}, {"route", "transaction/getStores"}, {"body", reply}});
  }
  void reconnect() {
    practice.order(R"({"do": "cut"})");
    pass(0.5);
    global().QOR->reConnect2Target();
    await([] { return !store().storeIsUpdate; });
    pass(3);
  }
  void load() {
    // Marks the stores as outdated first, so that getStoreInfo asks the server again.
    store().storeIsUpdate.hasChanged();
    store().getStoreInfo(owner, {});
    pass(1);
  }

  static constexpr const char* createPayment = "transaction/createPayment";
  Browser* browser;
};
