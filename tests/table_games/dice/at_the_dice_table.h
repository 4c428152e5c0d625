// A whole client at table "1" of a dice game.
#pragma once

#include "table_games/dice/dice_session.h"
#include "tests/support/client_test.h"
#include "tests/support/packed_content.h"

struct DiceGameNames {
  std::string id, server;
  const char* area;  // that pays 1 to 1 on "1 2 4"
};
inline const DiceGameNames sicboNames{"8001", "sicBo", "area_0"}, klaKloukNames{"8005", "klaKlouk", "symbol_1"};

class AtTheDiceTable : public ClientTest {
protected:
  explicit AtTheDiceTable(DiceGameNames names)
      : ClientTest({.bundles = PackedContent::folder(), .scripted = true}), game(std::move(names)) {
    SceneLoader::Load(SceneConfig::AUTH, true);
    playAsGuest();
  }

  void enterGame() {
    pass(1);
    press("tab_2");
    press(("game_" + game.id).c_str());
    await([&] {
      if (shown("ok_btn")) tap("ok_btn");
      return SceneLoader::now().loading();
    });
    awaitScene(game.id.c_str());
    pass(1);
  }
  void sitDown() {
    press("table_1");
    if (shown("enter_btn")) press("enter_btn");
    awaitShown("tableView");
  }
  // With the whole betting time ahead.
  void awaitFreshBetting() {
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
  void awaitShown(const char* name) {
    await([&] { return shown(name); });
  }
  template <class Part> Part& part() const { return *engine.stage().findTagged("SCENEROOT")->getInDescendants<Part>(); }
  DiceSession& session() const { return part<DiceSession>(); }
  std::string label(const char* name) const { return shown(name)->getInDescendants<Label>()->text(); }
  std::string route(const char* method) const { return game.server + ".tableHandler." + method; }
  int bets() const { return seen(route("bet").c_str()); }
  void order(const char* what, const JSON& more = {}) {
    more.Add("do", what);
    more.Add("gameID", game.id);
    ASSERT_EQ(practice.order(more)["error"].i(), 0);
  }

  const DiceGameNames game;
};
