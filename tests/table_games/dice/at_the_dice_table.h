// A whole client at a table of a dice game.
#pragma once

#include "table_games/dice/dice_session.h"
#include "tests/support/live_game_test.h"

// Brings a client to a table of a dice game and works the board by node names, so that the same
// steps serve both games: the id, server name and paying area come from DiceGameNames. The order
// is enterGame, sitDown, awaitFreshBetting, bet100.
struct DiceGameNames {
  std::string id, server;
  const char* area;  // that pays 1 to 1 on "1 2 4"
};
inline const DiceGameNames sicboNames{"8001", "sicBo", "area_0"}, klaKloukNames{"8005", "klaKlouk", "symbol_1"};

class AtTheDiceTable : public LiveGameTest {
protected:
  explicit AtTheDiceTable(DiceGameNames names) : game(std::move(names)) {}

  void enterGame() {
    LiveGameTest::enterGame(game.id);
    pass(1);
  }
  void sitDown(const char* table = "table_1") {
    press(table);
    if (shown("enter_btn")) press("enter_btn");
    awaitShown("tableView");
  }
  // With the whole betting time ahead.
  void awaitFreshBetting() {
    // The dial is up during betting; waiting for it to go first skips a betting that is already
    // half over.
    await([&] { return !shown("dial"); });
    awaitShown("betOpen");
    pass(0.5);
  }
  void bet100() {
    press("chip_2");
    press(game.area);
    press("start_btn");
  }

  void press(const char* name) { tap(name), pass(0.5); }
  DiceSession& session() const { return part<DiceSession>(); }
  std::string label(const char* name) const { return shown(name)->getInDescendants<Label>()->text(); }
  std::string route(const char* method) const { return game.server + ".tableHandler." + method; }
  int bets() const { return seen(route("bet").c_str()); }

  const DiceGameNames game;
};
