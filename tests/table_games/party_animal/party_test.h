// A player at a table of party animal, in a round whose betting has just opened.
#pragma once

#include "engine/widgets/touch_area.h"
#include "table_games/party_animal/scene/pa_scene.h"
#include "table_games/party_animal/table/pa_betting.h"
#include "tests/support/live_game_test.h"

struct PartyTest : LiveGameTest {
  explicit PartyTest(std::initializer_list<const char*> orders = {}, const char* room = "partyRoom_0")
      : LiveGameTest(orders) {
    enterGame("8003");
    for (const char* name : {room, "table_0/enter_btn"}) press(name);
    pass(2);
    // Betting may already be half over on arrival. Waiting until it is closed and then open again
    // gives each test the full time.
    await([this] { return !isOpen(); });
    awaitBetting();
  }

  void press(const std::string& name) {
    // The click below goes straight to the touch area, so this wait makes sure that the button is
    // shown and nothing covers it. The node is looked up again after the pause.
    await([&] { return shownNode(name) && whatBlocks(*shownNode(name)).empty(); });
    pass(1);
    shownNode(name)->get<TouchArea>()->click();
  }
  PartyAnimal& session() const { return part<PartyAnimal>(); }
  bool isOpen() const { return part<paBetting>().isOpen(); }
  void awaitBetting() {
    await([this] { return isOpen(); });
  }
};
