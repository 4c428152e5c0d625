// A player who sits at a machine of a game on the slot kit.
//
//   sitDown("1000");   next("line");   bar().ClickSpin();   awaitBar(BarState::GAME_END);
#pragma once

#include "engine/nodes/stage.h"
#include "engine/text/label.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/scene/slot_scene.h"
#include "tests/support/player_test.h"

// Steps follow the state of the bar: sitDown ends in IDLE, a spin is ordered from the practice
// server before the click that asks for it, and takeWin leads from GAME_END back to IDLE, ready
// for another.
class MachineTest : public PlayerTest {
protected:
  MachineTest() : PlayerTest({R"({"do": "player", "gold": 1000000, "level": 50})"}) {}

  void sitDown(const std::string& gameID) {
    SceneLoader::Load(gameID, JSON{{"gameID", gameID}, {"isAuto", true}});
    awaitScene(gameID.c_str());
    awaitBar(BarState::IDLE);
  }

  SlotScene& scene() const { return *engine.stage().scene().getInDescendants<SlotScene>(); }
  SlotButtonController& bar() const { return scene().bar(); }
  // A hidden label gives a text of its own, so a comparison fails readably instead of following a
  // null pointer.
  std::string label(const char* name) const { return shown(name) ? shown(name)->get<Label>()->text() : "(hidden)"; }

  // The outcome of the next spin.
  void next(const std::string& sample) {
    const JSON answer = practice.order(JSON{{"do", "next"}, {"gameID", scene().game_id}, {"outcome", sample}});
    ASSERT_EQ(answer["error"].i(), 0) << sample;
  }
  void awaitBar(BarState state) {
    await([&] { return bar().state() == state; });
  }
  // Compares for equality, so it must be called before that round has passed.
  void awaitFreeSpin(int number) {
    await([&] { return scene().spin().now_times == number; });
  }
  void spin(const std::string& sample) {
    next(sample);
    bar().ClickSpin();
  }
  // Sends the outcome itself where next sends the name of a sample.
  void spinFor(const JSON& outcome) {
    practice.order(JSON{{"do", "next"}, {"gameID", scene().game_id}, {"outcome", outcome}});
    bar().ClickSpin();
  }
  // A spin with this "spinResult" ends at the session's error callback, and nothing begins to move.
  void expectSpinRefused(const char* spinResult) {
    // The callback stays installed after this method returns, so it shares ownership of the
    // counter instead of referring to a local variable.
    const auto errors = std::make_shared<int>();
    global().QOR->error_callback = [errors] { ++*errors; };
    spinFor({{"spinResult", JSON::Parse(spinResult)}});
    await([&] { return *errors == 1; });
    // The bar still waits for its reply, which shows that the refused spin never set the reels
    // rolling.
    EXPECT_EQ(bar().state(), BarState::START_SPIN);
  }
  void takeWin() {
    awaitBar(BarState::GAME_END);
    bar().ClickTake();
    awaitBar(BarState::IDLE);
  }

  // Compares the top bar with what the server has booked, exactly and without waiting, so the
  // display must have settled before the call.
  void expectLedgerShown() {
    const JSON credit = practice.order(R"({"do": "ledger"})")["data"]["credit"].json();
    EXPECT_EQ(topUI().gold_value(), credit["gold"].d());
    EXPECT_EQ(topUI().chip_value(), credit["chip"].d());
  }
};
