// A player at a table of a card game.
//
//   enter(baccaratGame);   sitDown("A");   awaitOpening();   bet(CardAreas::Player);   awaitRoundEnd();
#pragma once

#include "lobby/top_bar/top_ui.h"
#include "table_games/cards/card_controls.h"
#include "table_games/cards/card_round.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_table.h"
#include "tests/support/player_test.h"

struct CardGameUnderTest {
  const char *name, *gameID;
};
inline constexpr CardGameUnderTest baccaratGame{"baccarat", "8000"}, dragonTigerGame{"dragonTiger", "8002"};
inline void PrintTo(const CardGameUnderTest& game, std::ostream* out) { *out << game.name; }

class CardTableTest : public PlayerTest {
protected:
  // From the lobby, which may ask before it downloads the game.
  void enter(const CardGameUnderTest& game) {
    gameID_ = game.gameID;
    pass(1);
    tap("tab_2");
    pass(1);
    tap(("game_" + gameID_).c_str());
    await([&] {
      if (shown("ok_btn")) tap("ok_btn");
      return SceneLoader::now().loading();
    });
    awaitScene(game.gameID);
  }
  void sitDown(const std::string& tableID) {
    scene().entryTable(tableID);
    await([&] { return session().player.isAtTable(); });
  }
  // The first moment of a betting time.
  void awaitOpening() {
    await([&] { return !round().checkNowCanBet(); });
    await([&] { return round().checkNowCanBet(); });
  }
  // Confirms the third chip, at table "A" 100.
  void confirm(int area) {
    session().slip.chooseChip(2);
    scene().controls().onClickTableBet(area);
    scene().controls().onClickBetOkEvent();
  }
  void bet(int area) {
    confirm(area);
    await([&] { return round().getBetState() == CardRound::BetState::HAVEBET; });
  }
  // The show is over, and the gold has come to rest.
  void awaitRoundEnd() {
    await([&] { return scene().table().labelState() == CardTable::LabelState::WAIT_END && !topUI().isRolling(); });
    pass(0.2);
  }

  CardScene& scene() const { return *engine.stage().scene().getInDescendants<CardScene>(); }
  CardSession& session() const { return scene().session(); }
  CardRound& round() const { return scene().round(); }

  void order(const char* what, const JSON& more = {}) {
    more.Add("do", what);
    more.Add("gameID", gameID_);
    ASSERT_EQ(practice.order(more)["error"].i(), 0) << what;
  }
  void next(const char* outcome) { order("next", {{"outcome", outcome}}); }

private:
  std::string gameID_;
};
