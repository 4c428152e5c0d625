/*
 * Plays a draw poker machine through its user interface against the practice service. A round
 * takes two requests on the spin route, the deal and the draw, and between them the table takes
 * holds; many tests count those requests to show who drew, or that nobody did. Samples queued with
 * next answer the coming rounds in order. Replays are given a stored result and must send nothing.
 */
#include "engine/widgets/button.h"
#include "lobby/top_bar/top_menu.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/widgets/choose_object_ui.h"
#include "slot/kit/poker/stop_on_hand.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_lobby_ui.h"
#include "tests/support/poker_test.h"

namespace {

class Pk5Test : public PokerTest {
protected:
  void SetUp() override {
    PokerTest::SetUp();
    sitDown("1023");
  }

  std::string lastHolds() const { return JSON::Parse(practice.seen(spinRoute).back().body)["modeOpts"]["holds"].str(); }

  void replay(const JSON& spinResult) {
    const JSON record{{"bet", 50}, {"macNO", 4}, {"spinResult", spinResult}};
    scene().MacLobby_obj->get<MacLobbyUI>()->macInfoUI().onReplay(record, {});
  }
};

TEST_F(Pk5Test, OneDrawIsSentWithTheHoldsAsThePlayerLeftThem) {
  spin("pair");
  awaitBar(BarState::CAN_SKIP_ROLL);
  // SetHoldCards turns a hold on or off. Had this one counted, the holds sent would be 11101; had
  // the late one on card 0 counted, 00101.
  poker().table().SetHoldCards(1);  // too early
  poker().draw().secondSpin();
  await([this] { return shown("payoutBtn"); });
  tap("card_4");
  pass(0.1);
  // The reply is held back for a second, so the repeated draw and the late hold fall into the time
  // when the request is under way.
  practice.order(JSON{{"do", "late"}, {"route", spinRoute}, {"seconds", 1}});
  poker().draw().secondSpin();
  poker().draw().secondSpin();
  poker().table().SetHoldCards(0);  // too late
  takeWin();

  EXPECT_EQ(seen(spinRoute), 2);
  EXPECT_EQ(lastHolds(), "10101");
  EXPECT_EQ(scene().plate().symbols(), (std::vector{11, 14, 50, 33, 8}));
  expectLedgerShown();
}

TEST_F(Pk5Test, AnOpenHandSaysThatItMustBeDrawnBeforeThePlayerCanLeave) {
  const std::string drawFirst = pokerTexts().message("draw_first");
  deal("pair");
  for (const auto leave : {&TopMenu::ClickBack, &TopMenu::ClickHome, &TopMenu::ClickExit}) {
    (topUI().node().getInDescendants<TopMenu>()->*leave)();
    pass(0.1);
    EXPECT_EQ(leave == &TopMenu::ClickExit ? label("tip_lab") : message(), drawFirst);
    // Closes the message, so the next way of leaving can't pass on the text of the one before.
    WindowManager::Reset();
    pass(1);
  }
  tap("payoutBtn");
  pass(0.1);
  EXPECT_EQ(global().navigation.unfinished, "");
}

TEST_F(Pk5Test, WhoeverEndsAutoSpinBeforeTheDrawDrawsByHand) {
  next("pair");
  startAuto(0);
  await([this] { return poker().table().takesHolds(); });
  poker().table().SetHoldCards(0);
  EXPECT_TRUE(hand().holdArr[0]) << "auto-spin takes no holds";
  bar().ClickStop();
  // Long enough for a draw that auto-spin might still have planned; the count must stay at the one
  // request of the deal.
  pass(3);
  EXPECT_EQ(seen(spinRoute), 1);
  // Cards 0 and 2 are already held, so turning on the other three gives 11111.
  for (const int card : {1, 3, 4}) poker().table().SetHoldCards(card);
  tap("payoutBtn");
  takeWin();
  EXPECT_EQ(lastHolds(), "11111");
}

TEST_F(Pk5Test, TheStopButtonTurnsGreyWhileThereIsNothingToStop) {
  const Button& stop = *scene().node().findDescendant("stop_btn")->get<Button>();
  const auto isUsableAt = [&](BarState state) {
    awaitBar(state);
    pass(0.7);
    return stop.isEnabled();
  };
  deal("fullHouse");
  tap("payoutBtn");
  EXPECT_FALSE(isUsableAt(BarState::START_ROLL));
  EXPECT_TRUE(isUsableAt(BarState::CAN_SKIP_ANI));
  takeWin();
  // Under auto-spin the button is usable during the roll.
  startAuto(0);
  EXPECT_TRUE(isUsableAt(BarState::CAN_SKIP_ROLL));
}

TEST_F(Pk5Test, HoldSpinDrawsByItself) {
  next("loss");
  bar().holdSpin();
  // Deal, draw and the next deal: the third request proves that the first hand was drawn without a
  // tap. After the release the new hand stays open, so no fourth follows.
  await([this] { return seen(spinRoute) == 3; });
  bar().endHoldSpin();
  await([this] { return shown("payoutBtn"); });
  EXPECT_EQ(seen(spinRoute), 3);
}

TEST_F(Pk5Test, AutoSpinStopsAtTheChosenHandOrABetterOne) {
  constexpr int fullHouse = 3;
  scene().node().getInDescendants<StopOnHand>()->OpenSeletStopWin();
  pass(0.5);
  chooseWindow().ChooseIDX(fullHouse);
  pass(0.5);
  // Three rounds of two requests make the six below. The three of a kind and the loss must not end
  // auto-spin; four of a kind must, as it beats the chosen full house.
  for (const char* sample : {"jokerThree", "loss", "four"}) next(sample);
  startAuto(2);
  await([this] { return !bar().isAuto(); });
  EXPECT_EQ(seen(spinRoute), 6);
  EXPECT_EQ(hand().type, poker::FourOfAKind);
}

TEST_F(Pk5Test, TheRoyalFlushPaysWhatTheBoardShowsForItsBetLevel) {
  bar().SetBet(1);
  EXPECT_EQ(textOf("royal_0"), "2,000");
  EXPECT_EQ(textOf("royal_1"), "5,000");
  win("royal");
  EXPECT_EQ(bar().spin().totalwin, 5000);
  EXPECT_TRUE(shown("royal_light_1"));
  takeWin();
  EXPECT_FALSE(shown("royal_light_1"));
  EXPECT_FALSE(shown("royalFlushLights"));
}

TEST_F(Pk5Test, ARoyalFlushSendsLampsAlongTheBoardInGroupsOfThree) {
  win("royal");
  const auto lit = [this] {
    std::string signs;
    for (const Node* lamp : shown("royalFlushLights")->findDescendant("run")->children()) {
      signs += lamp->child(0).alpha() == 1 ? '*' : '.';
    }
    return signs;
  };
  // Groups of three lamps with gaps of two move on by one lamp at each step, and the patterns must
  // come in this order.
  for (const char* next : {"***..***..", ".***..***.", "..***..***"}) await([&] { return lit() == next; }, 1);
}

TEST_F(Pk5Test, AReplayDrawsByItselfAndMayBeLeftAnywhere) {
  win("four");
  takeWin();
  const JSON result = scene().data().spinCallBack_json["spinResult"].json();
  replay(result);
  await([this] { return poker().table().takesHolds(); });
  // The replay opens on the dealt hand, with three aces at 0, 13 and 39, and draws the fourth
  // afterwards.
  EXPECT_EQ(hand().reels, (poker::Cards{0, 13, 31, 39, 8}));
  awaitBar(BarState::GAME_END);
  EXPECT_EQ(bar().spin().totalwin, 12 * 50);

  bar().clickReplayAgain();
  await([this] { return poker().table().takesHolds(); });
  bar().clickReplayExit();
  // Gives a draw left over from the replay time to happen, which would take the bar out of IDLE.
  pass(3);
  EXPECT_EQ(bar().state(), BarState::IDLE);

  replay(result);
  await([this] { return shown("bigPrice"); });
  bar().clickReplayExit();
  pass(4);
  EXPECT_EQ(bar().state(), BarState::IDLE);
  EXPECT_FALSE(scene().node().findDescendant("bigPrice")->isShown());
  EXPECT_EQ(seen(spinRoute), 2);
}

TEST_F(Pk5Test, RepliesOutOfPlaceOrWithUnknownCardsTakeTheErrorRoad) {
  int errors = 0, passed = 0;
  global().QOR->error_callback = [&] { ++errors; };
  const struct {
    bool isDeal, hasNextMode;
    std::vector<int> reels;
  } cases[] = {{true, false, {1, 2, 3, 4, 5}},
               {false, true, {1, 2, 3, 4, 5}},
               {true, true, {1, 2, 3, 4}},
               {true, true, {1, 2, 3, 4, 53}},
               {false, false, {-1, 2, 3, 4, 5}}};
  for (const auto& one : cases) {
    PokerData& data = poker().cards();
    // Sets whether a next mode was announced, which the reading of the cards below depends on.
    data.spinCallBack(one.hasNextMode ? JSON{{"nextMode", 1}} : JSON(), [] {});
    const JSON result{{"plate", JSON{{"reels", one.reels}}}};
    if (one.isDeal) data.InitMainData(10, result, [&] { ++passed; });
    else data.HandleSecondSpin(result, [&] { ++passed; });
  }
  EXPECT_EQ(errors, std::ssize(cases));
  EXPECT_EQ(passed, 0);
}

}  // namespace
