// A player at a table of party animal, in a round whose betting has just opened.
#pragma once

#include "engine/widgets/touch_area.h"
#include "engine/script/sight.h"
#include "lobby/top_bar/top_ui.h"
#include "table_games/party_animal/scene/pa_scene.h"
#include "table_games/party_animal/table/pa_betting.h"
#include "tests/support/player_test.h"

struct PartyTest : PlayerTest {
  explicit PartyTest(std::initializer_list<const char*> orders = {}) : PlayerTest(orders) {
    for (const char* name : {"tab_2", "game_8003", "ok_btn", "partyRoom_0", "table_0/enter_btn"}) press(name);
    pass(2);
    await([this] { return !isOpen(); });
    awaitBetting();
  }

  void press(const std::string& name) {
    await([&] { return shownNode(name) && whatBlocks(*shownNode(name)).empty(); });
    pass(1);
    shownNode(name)->get<TouchArea>()->click();
  }
  template <class Part> Part& part() const { return *engine.stage().scene().getInDescendants<Part>(); }
  PartyAnimal& session() const { return part<PartyAnimal>(); }
  bool isOpen() const { return part<paBetting>().isOpen(); }
  void awaitBetting() {
    await([this] { return isOpen(); });
  }
  void next(const std::string& outcome) {
    ASSERT_EQ(practice.order(JSON{{"do", "next"}, {"gameID", "8003"}, {"outcome", outcome}})["error"].i(), 0);
  }
  double ledger() { return practice.order(R"({"do": "ledger"})")["data"]["credit"]["gold"].d(); }
};
