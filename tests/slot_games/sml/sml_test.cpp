/*
 * Plays the machine through its keys, its bar and its double-up against the practice server. The
 * tests hold three things together: when stakes may change, what the credit is after each way to
 * end a round, and how windows sit on an upright screen. Most rounds go through win(), which stops
 * before the win is taken, so that a double-up can follow.
 */
#include "engine/widgets/button.h"
#include "engine/widgets/grid.h"
#include "models/slots/slot.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_lobby_ui.h"
#include "slot_games/sml/sml.h"
#include "tests/support/machine_test.h"

namespace {

class SmlTest : public MachineTest {
protected:
  void SetUp() override {
    MachineTest::SetUp();
    sitDown("1020");
  }

  SML_SSManager& game() const { return dynamic_cast<SML_SSManager&>(scene()); }
  SML_BetController& stakes() const { return *game().bet; }
  SML_Gamble& gamble() const { return *game().doubleUp; }
  Button& key(const std::string& name) const { return *scene().node().findDescendant(name)->get<Button>(); }

  // Not a mere question: where the keys work, the stake that it laid stays.
  bool takesAStake() {
    const auto before = stakes().bets();
    key("stake_2").press(true);
    key("stake_2").press(false);
    return stakes().bets() != before;
  }

  // 30 units of 10 gold each, for a stake of 1.
  void win() {
    stakes().ClearAllBet();
    stakes().Add(4);
    spin("win");
    awaitBar(BarState::GAME_END);
  }
  void pick(const char* outcome) {
    next(outcome);
    // The second click comes at once and must not count as another pick.
    gamble().ClickItem(1);
    gamble().ClickItem(0);
  }
  void expectCredit(double credit) {
    awaitBar(BarState::IDLE);
    expectLedgerShown();
    EXPECT_EQ(topUI().gold_value(), credit);
  }
};

TEST_F(SmlTest, StakesStandFromTheRequestToIdleEvenUnderAFinger) {
  key("stake_0").press(true);
  pass(0.5);
  bar().ClickSpin();
  EXPECT_EQ(bar().state(), BarState::IDLE) << "a key is held";
  key("stake_0").press(false);

  const auto staked = stakes().bets();
  spin("loss");
  key("stake_1").press(true);
  await([&] {
    // Tries each way to change the stakes until the round is idle. A key that works ends the wait
    // early, and the comparison below then fails.
    if (bar().state() == BarState::IDLE) return true;
    stakes().AllInBet();
    stakes().ClearAllBet();
    return takesAStake();
  });
  pass(1);
  key("stake_1").press(false);
  // Checked while stake_1 has been held since the request and is only now released, so the held
  // key must not have added anything.
  EXPECT_EQ(stakes().bets(), staked);
  EXPECT_TRUE(takesAStake());
  EXPECT_EQ(stakes().totalBetNum(), 1) << "the first stake after a spin clears the others";
}

TEST_F(SmlTest, NothingSpinsWithoutAStakeAndTheInfoWindowGivesTheKeysBack) {
  bar().clickSpace();
  bar().ClickAuto();
  EXPECT_EQ(bar().state(), BarState::IDLE);
  EXPECT_FALSE(bar().hasOpenWindow());

  bar().ClickInfo();
  EXPECT_FALSE(takesAStake());
  bar().ClickSpin();
  EXPECT_TRUE(takesAStake());
}

TEST_F(SmlTest, TheKeysWorkAgainAfterARefusal) {
  for (const int error : {207, 208}) {
    ASSERT_TRUE(takesAStake());
    practice.order(JSON{{"do", "refuse"}, {"route", "slotGame.macHandler.spin"}, {"code", error}});
    bar().ClickSpin();
    pass(1);
    // The keys stay locked under the message and work again only after it is confirmed.
    EXPECT_FALSE(takesAStake());
    tap("ok_btn");
    awaitBar(BarState::IDLE);
  }
  EXPECT_TRUE(takesAStake());
}

TEST_F(SmlTest, EachEndOfADoubleUpLeavesTheLedgersCredit) {
  double credit = topUI().gold_value();
  win();
  gamble().SetDoubleBetTrue();
  pick("doubleLoss");
  // The stake costs 10 and the win is 300. Doubling adds another 300 from the credit, so 600 are
  // lost.
  expectCredit(credit += -10 + 300 - 600);

  win();
  gamble().SetDoubleBetTrue();
  gamble().ClickTake();
  expectCredit(credit += -10 + 300);

  // From 300 the first win leads to 600. Doubling that would stake 1200, which reaches this limit
  // and is refused; staking the plain 600 is allowed and pays 1200.
  slot().gambleMaxBet = 1200;
  win();
  gamble().SetDoubleBetFalse();
  pick("doubleWin");
  await([this] { return gamble().state() == SML_Gamble::STATE::WAITCLICK; });
  gamble().SetDoubleBetTrue();
  EXPECT_EQ(gamble().state(), SML_Gamble::STATE::WAITCLICK) << "that stake would reach the limit";
  gamble().SetDoubleBetFalse();
  pick("doubleWin");
  await([this] { return gamble().state() == SML_Gamble::STATE::TAKE; });
  gamble().ClickFinalTake();
  expectCredit(credit - 10 + 1200);
}

TEST_F(SmlTest, AReplayPlaysTheRecordedStakesAndMovesNoMoney) {
  win();
  takeWin();
  const double credit = topUI().gold_value();
  // Makes the player's own stakes differ from the recorded ones, so the total of 1 can only come
  // from the record.
  stakes().AllInBet();
  const JSON record{{"bets", std::vector{0, 0, 0, 0, 1, 0, 0, 0}}, {"bet", 10}, {"macNO", 4},
                    {"spinResult", scene().data().spinCallBack_json["spinResult"]}};
  scene().MacLobby_obj->get<MacLobbyUI>()->macInfoUI().onReplay(record, {});
  awaitBar(BarState::GAME_END);
  EXPECT_EQ(game().lightManager->win, 30);
  EXPECT_EQ(bar().nowSpinTotalBet(), 1);
  EXPECT_FALSE(takesAStake());
  EXPECT_EQ(topUI().gold_value(), credit);
}

TEST_F(SmlTest, WindowsAndBoxesFitTheUprightScreenAndTurnBackWithIt) {
  const auto widthSeen = [this](const char* owner) {
    const Node& box = *shown(owner)->findDescendant("box");
    // The y part of the box's width as it lies on the screen: the full width when the box is
    // turned, and 0 when it is not.
    return box.placement().direction({box.size().x, 0}).y;
  };
  for (const char* window : {"store", "user", "vip"}) common().Open(window);
  WindowManager::Confirm(scene(), "?", [](bool) {});
  pass(1);
  for (const char* owner : {"store", "confrimWindow"}) EXPECT_NEAR(widthSeen(owner), 690, 30) << owner;
  for (const char* owner : {"store", "user", "vip"}) {
    // A seen width equal to the box's own size means that the box was turned and not scaled.
    EXPECT_NEAR(widthSeen(owner), shown(owner)->findDescendant("box")->size().x, 1) << owner << " has shrunk";
  }

  topUI().setType(TopBar::TYPE::Landscape, false);
  pass(0.1);
  EXPECT_NEAR(widthSeen("store"), 0, 1);
  EXPECT_GT(shown("store")->findDescendant("box")->size().x, 1000);
  EXPECT_EQ(shown("store")->findDescendant("btn_grid")->get<Grid>()->perLine, 1);

  topUI().setType(TopBar::TYPE::Portrait, false);
  // Leaves while the screen is upright, to show that the gate turns it back.
  global().uiGoToGate();
  awaitScene(SceneConfig::AUTH);
  EXPECT_FALSE(engine.screen().isUpright());
}

}  // namespace
