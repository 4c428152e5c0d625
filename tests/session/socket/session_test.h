// A session with a game server that the test plays.
#pragma once

#include <gmock/gmock.h>

#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "session/socket/pomelo_behaviour.h"
#include "tests/support/game_peer.h"

class SessionTest : public testing::Test {
protected:
  SessionTest() { socket.tls = papers().settings; }

  // Begins a session, or another one; the peer welcomes it.
  void connect() {
    events.clear();
    socket.ConnectServer("127.0.0.1", peer.address().port, [this](bool connected) {
      events.push_back(connected ? "connected" : "lost");
    });
    peer.welcome();
    await(1);
    events.clear();
  }

  Completion note(const std::string& name) {
    return [this, name](int error, const JSON& data) {
      events.push_back(name + " " + std::to_string(error) + " " + data.ToString());
    };
  }

  // Runs frames until so many things have happened. No time passes in them.
  void await(std::size_t count) {
    ASSERT_TRUE(stepUntil([&] { return events.size() >= count; }, [&] { engine.frame(0); }));
  }

  void answer(const pomelo::Message& request, const std::string& data = "{}") {
    peer.answer(request, R"({"error":0,"data":)" + data + "}");
  }

  Engine engine;
  GamePeer peer;
  pomeloBehaviour& socket = engine.stage().persistent().add<pomeloBehaviour>();
  std::vector<std::string> events;
};
