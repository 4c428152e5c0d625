// The whole client with a guest who has logged in and stands in the lobby.
//
//   struct SafeTest : PlayerTest {};
//   TEST_F(SafeTest, …) {
//     common().OpenSafe();   tap("deposit_btn");   await([&] { return seen("transaction/deposit"); });
//   }
//
// Orders that have to come before the login: `PlayerTest({R"({"do": "player", "gold": 500})"})`. Requests that the test
// makes itself take `owner`. The server asks for no signs of life, so minutes may `pass` in a moment.
#pragma once

#include "shell/common/common_manager.h"
#include "tests/support/client_test.h"

class PlayerTest : public ClientTest {
protected:
  explicit PlayerTest(std::initializer_list<const char*> orders = {}, practice::Options options = {})
      : ClientTest(completed(std::move(options))) {
    for (const char* order : orders) practice.order(order);
    SceneLoader::Load(SceneConfig::AUTH, true);
    playAsGuest();
  }

private:
  static practice::Options completed(practice::Options options) {
    options.bundles = PackedContent::folder();
    options.game.heartbeat = 0;
    return options;
  }
};
