// A player in the lobby, and a slot game of the tests' own that has nothing but samples.
#pragma once

#include "models/player/user.h"
#include "models/slots/slot.h"
#include "practice/slots/catalogue.h"
#include "tests/support/player_test.h"

struct SampleGame : practice::SlotGame {
  explicit SampleGame(practice::World& world) : SlotGame(world, "1099") {}

  JSON theme(int) const override {
    return JSON::Parse(R"({"version": "v1", "sticks": [[1, 2, 3], [3, 2]], "paytable": [[0, [0, 5]], [2, [1, 9]]]})");
  }
  JSON sample(const std::string& name) const override {
    return JSON::Parse(R"({
      "": {"spinResult": {"totalWin": [0, 0]}},
      "win": {"spinResult": {"totalWin": [5, 2]}},
      "level": {"spinResult": {"totalWin": [0, 0]}, "levelUp": true},
      "pot": {"spinResult": {"totalWin": [1, 0]}, "jackpot": {"type": 1, "pot": 3000000001}}})")[name].json();
  }
};

class ModelsTest : public PlayerTest {
protected:
  using State = User::USERSTATE;
  static constexpr const char* game = "1099";

  explicit ModelsTest(std::initializer_list<const char*> orders = {}) : PlayerTest(orders, withSampleGame()) {}

  struct Reply {
    int error = 0;
    JSON data = nullptr;
  };
  // Sends a request with the completion that it is given, and waits for that.
  Reply ask(const std::function<void(Completion)>& send) {
    const auto reply = std::make_shared<std::optional<Reply>>();
    send([reply](int error, const JSON& data) { *reply = {error, data}; });
    await([&] { return reply->has_value(); });
    return reply->value_or(Reply{-99});
  }

  Reply enterRoom(int room) {
    return ask([&](Completion next) {
      slot().GameEntry(owner, game, room, [next](int error, const JSON& reply, auto) { next(error, reply); }, false);
    });
  }
  Reply sitDown(int machine, int room = 0) {
    return ask([&](Completion next) { slot().MacEntry(owner, game, machine, room, 0, "", next); });
  }

  // Begins another session on the same device.
  void startAgain() {
    global().uiGoToGate();
    awaitScene(SceneConfig::AUTH);
    awaitPlayer();
  }

  // Counts the failures that would end the session, and lets it go on.
  void countFailures() {
    global().QOR->error_callback = [this] { ++failures; };
  }
  int failures = 0;

private:
  static practice::Options withSampleGame() {
    return {.domains = [](practice::World& world) {
      practice::Catalogue& catalogue = world.domain<practice::Catalogue>();
      catalogue.list(JSON::Parse(R"({"gameID": "1099", "kind": "slot", "scene": "1099", "line": 10, "unLockLevel": 1,
        "names": {"en-us": "Samples"}, "lineBets": [[1, 20], [1, 20], [1, 20], [1, 20]]})"));
      catalogue.add<SampleGame>();
    }};
  }
};
