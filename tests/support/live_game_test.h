// A player in one of the live table games: what the fixtures of cards, dice and wheel stand on.
//
//   enterGame("8001");   tap("table_1");   …   order("unseat");   EXPECT_EQ(topUI().gold_value(), ledger());
#pragma once

#include "engine/script/sight.h"
#include "lobby/top_bar/top_ui.h"
#include "tests/support/player_test.h"

class LiveGameTest : public PlayerTest {
protected:
  explicit LiveGameTest(std::initializer_list<const char*> orders = {}) : PlayerTest(orders) {}

  // From the lobby, which may ask before it downloads the game.
  void enterGame(const std::string& gameID) {
    gameID_ = gameID;
    pass(1);
    tap("tab_2");
    pass(1);
    tap(("game_" + gameID).c_str());
    await([&] {
      if (shown("ok_btn")) tap("ok_btn");
      return SceneLoader::now().loading();
    });
    awaitScene(gameID.c_str());
  }

  template <class Part> Part& part() const { return *engine.stage().scene().getInDescendants<Part>(); }
  void awaitShown(const std::string& path, double longest = 120) {
    await([&] { return shownNode(path); }, longest);
  }
  bool isPlaying() const { return global().navigation.state == NOWSTATE::PLUGINGAME_PLAY; }

  // ---- the game's server
  void order(const char* what, const JSON& more = {}) {
    more.Add("do", what);
    more.Add("gameID", gameID_);
    ASSERT_EQ(practice.order(more)["error"].i(), 0) << what;
  }
  void next(const std::string& outcome) { order("next", {{"outcome", outcome}}); }
  // The player's gold in the game, or in the "wallet".
  double ledger(const char* purse = "credit") {
    return practice.order(R"({"do": "ledger"})")["data"][purse]["gold"].d();
  }

private:
  std::string gameID_;
};
