// A player at a table of a card game.
//
//   enter(baccaratGame);   sitDown("A");   awaitOpening();   bet(CardAreas::Player);   awaitRoundEnd();
#pragma once

#include "table_games/cards/card_controls.h"
#include "table_games/cards/card_round.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_table.h"
#include "tests/support/live_game_test.h"

struct CardGameUnderTest {
  const char *name, *gameID;
};
inline constexpr CardGameUnderTest baccaratGame{"baccarat", "8000"}, dragonTigerGame{"dragonTiger", "8002"};
inline void PrintTo(const CardGameUnderTest& game, std::ostream* out) { *out << game.name; }

class CardTableTest : public LiveGameTest {
protected:
  void enter(const CardGameUnderTest& game) { enterGame(game.gameID); }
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

  CardScene& scene() const { return part<CardScene>(); }
  CardSession& session() const { return scene().session(); }
  CardRound& round() const { return scene().round(); }
};
