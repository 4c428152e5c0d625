// A player at a machine of the scripted game: ten lines, and total bets of 10, 200 and 500.
#pragma once

#include "engine/device/settings.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "practice/slots/catalogue.h"
#include "session/socket/protocol.h"
#include "shell/effects/effect_manager.h"
#include "shell/root/navigation.h"
#include "shell/scenes/scene_change_texture.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "tests/slot/bar/scripted_game.h"
#include "tests/support/player_test.h"

using Steps = ScriptedGame::Steps;

// Appends the second steps as they are; their times aren't shifted.
inline Steps operator+(Steps first, const Steps& second) {
  first.insert(first.end(), second.begin(), second.end());
  return first;
}

// The report is filled in as the round goes on: the total win at the start, with a base win of 0,
// and haveFree only after the roll. gameEnd() sets the base win.
inline Steps roll(double win, SlotType slotType = SlotType::NORMAL, bool haveFree = false) {
  const auto start = [=](RoundReport& report) {
    report.slotType = slotType;
    report.baseWin = 0;
    report.totalWin = win;
    report.totalWinSTR = formatNumber(win, "N0");
  };
  return {{0, BarState::START_ROLL, start},
          {0.3, BarState::CAN_SKIP_ROLL},
          {0.5, BarState::AFTER_ROLL, [=](RoundReport& report) { report.haveFree = haveFree; }}};
}
// It goes on until the bar stops it.
inline Steps winShow() {
  return {{0, BarState::START_ANI}, {0, BarState::CAN_SKIP_ANI}, {600, BarState::AFTER_ANI}};
}
inline Steps gameEnd(double win) {
  const auto end = [=](RoundReport& report) {
    report.slotType = SlotType::NORMAL;
    report.baseWin = win;
  };
  return {{0, BarState::GAME_END, end}};
}
// A loss goes from the roll straight to IDLE. A win has its show and GAME_END instead: win(200)
// reports a total of 200 from the start and a base win of 200 at the end.
inline Steps loss() { return roll(0) + Steps{{0, BarState::IDLE}}; }
inline Steps win(double amount) { return roll(amount) + winShow() + gameEnd(amount); }

class BarTest : public PlayerTest {
protected:
  static constexpr const char* gameID = "1099";

  explicit BarTest(std::initializer_list<const char*> orders = {}) : PlayerTest(orders, withGame()) { sitDown(); }

  void sitDown() {
    await([] { return !SceneChangeTexture::now().isLoading(); });
    bool isSeated = false;
    // The machine is entered in the answer to the game entry, so the two requests can't overtake
    // each other. Both callbacks use locals of this function, which therefore waits until the seat
    // is taken.
    const auto takeSeat = [&](int, const JSON&, const std::string&) {
      slot().MacEntry(owner, gameID, 6, 0, 0, "", [&](int, const JSON&) { isSeated = true; });
    };
    slot().GameEntry(owner, gameID, 0, takeSeat, false);
    await([&] { return isSeated; });
    common().setTargetSlotGameForValueFormat();
    for (Node* lobby : engine.stage().scene().children()) lobby->hide();
    global().InstanceSlotTemplates();
    global().slotBtnController->show();
    global().slotEffect->show();
    bar = global().slotBtnController->get<SlotButtonController>();
    global().navigation.SetNowPosition(NOWSTATE::MAC_IDLE, {}, {}, false);
    topUI().refreshMoney();
    // Needs the bar and the effects, which exist only after the templates have been made.
    install();
    pass(0.5);
  }

  // A game anew, with what is stored on the device now.
  void install(BarSetup setup = {}) {
    if (game) game->node().destroy();
    game = engine.stage().scene().add("game").add<ScriptedGame>();
    setup.game_id = gameID;
    setup.effect = global().slotEffect->get<EffectManager>();
    game->install(*bar, std::move(setup));
    bar->InitObj(6);
    game->report(BarState::IDLE);
    game->trace.clear();
  }

  // Of the next spin, on the server.
  void orderOutcome(const std::string& outcome) {
    practice.order(JSON{{"do", "next"}, {"gameID", gameID}, {"outcome", JSON::Parse(outcome)}});
  }

  // The tempo and the start belong to the panel of the auto button, so that button is clicked
  // first.
  void startAuto(int tempo) {
    bar->ClickAuto();
    bar->autoUI->ClickTempo(tempo);
    bar->autoUI->ClickStart();
  }

  // Press and release are separate, so that a test can hold the button down.
  void pressSpin() { engine.touches().press(Touches::mouse, spinPlace()); }
  void releaseSpin() { engine.touches().release(Touches::mouse, spinPlace()); }
  void key(Key which) {
    engine.touches().key({which});
    pass(0.05);
  }

  void awaitState(BarState state) {
    await([&] { return bar->state() == state; });
  }
  void awaitSpins(int count) {
    // At least this many, since automatic spins may run past the number between two looks.
    await([&] { return game->spins >= count; });
  }
  int requests() const { return seen(Protocol::Request::slotMacSpin); }
  std::string label(const char* name) const { return bar->node().findDescendant(name)->get<Label>()->text(); }

  // The server's ledger decides: both the player's model and the number in the top bar must equal
  // it exactly.
  void expectLedgerShown() {
    const double credit = practice.order(R"({"do": "ledger"})")["data"]["credit"]["gold"].d();
    EXPECT_EQ(user().mac_gold, credit);
    EXPECT_EQ(topUI().gold_value(), credit);
  }

  Ref<SlotButtonController> bar;
  Ref<ScriptedGame> game;

private:
  struct Losing : practice::SlotGame {
    explicit Losing(practice::World& world) : SlotGame(world, gameID) {}
    // Each draw wins nothing.
    JSON draw(const practice::Spin&) override { return JSON::Parse(R"({"spinResult": {"totalWin": [0, 0]}})"); }
  };

  // Static, because the constructor calls it for the argument of the base class, before this
  // object's own members exist.
  static practice::Options withGame() {
    return {.domains = [](practice::World& world) {
      practice::Catalogue& catalogue = world.domain<practice::Catalogue>();
      // Each line bet counts for ten lines, so 1, 20 and 50 make total bets of 10, 200 and 500.
      // The ID is written out again in this text and must match gameID.
      catalogue.list(JSON::Parse(R"({"gameID": "1099", "kind": "slot", "scene": "1099", "line": 10, "unLockLevel": 1,
        "names": {"en-us": "Scripted"}, "lineBets": [[1, 20, 50], [1, 20, 50], [1, 20, 50], [1, 20, 50]]})"));
      catalogue.add<Losing>();
    }};
  }

  // Worked out at each touch from where the button stands now, in the window pixels that touches
  // take.
  Vec2 spinPlace() const {
    return engine.screen().toWindow(bar->node().findDescendant("spin_btn")->placement().origin.flat());
  }
};
