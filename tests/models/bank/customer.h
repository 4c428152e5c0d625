// A guest with 50,000 gold in the wallet, 8,000 in the safe, and a second password.
#pragma once

#include "tests/models/models_test.h"

class CustomerTest : public ModelsTest {
protected:
  static constexpr const char* secret = "sesame";

  CustomerTest() : ModelsTest({R"({"do": "player", "safe": 8000})"}) {
    ask([&](Completion next) { global().QOR->webserver->setSecondPWD(owner, user().gid, secret, next); });
  }

  JSON ledgerOf(const std::string& gid) { return practice.order(JSON{{"do", "ledger"}, {"gid", gid}})["data"].json(); }
  JSON ledger() { return ledgerOf(user().gid); }
  void refuse(const char* route, int code) { practice.order(JSON{{"do", "refuse"}, {"route", route}, {"code", code}}); }

  // Both on the server and in the client.
  void expectGold(double wallet, double credit) {
    EXPECT_EQ(ledger()["wallet"]["gold"].d(), wallet);
    EXPECT_EQ(ledger()["credit"]["gold"].d(), credit);
    EXPECT_EQ(user().player_gold, wallet);
    EXPECT_EQ(user().mac_gold, credit);
  }
};
