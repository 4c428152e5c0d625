// What a player may do to the bar, and what may happen to the player meanwhile.
#include "engine/widgets/input.h"
#include "models/bank/bank.h"
#include "models/store/store.h"
#include "slot/bar/slot_button_bet_chooser.h"
#include "slot/bar/slot_button_keep_ui.h"
#include "slot/bar/take_run.h"
#include "tests/slot/bar/bar_test.h"

namespace {

using BarPlayer = BarTest;

// The script has a single step, so the round stands still at START_ROLL while the buttons are
// tried. The second ClickSpin falls before the server's reply and must not send another request.
TEST_F(BarPlayer, IgnoresButtonsOutsideTheirStates) {
  game->steps = {{0, BarState::START_ROLL}};
  bar->ClickSpin();
  EXPECT_TRUE(shown("stop_btn"));  // before the reply
  bar->ClickSpin();
  awaitState(BarState::START_ROLL);
  for (const std::string button : {"Spin", "Stop", "Take", "Gamble", "Bet", "MaxBet", "Auto"}) {
    // The result tells whether the bar has an operation of that name. Without this check a
    // misspelt name would pass, since nothing happening is what the test expects.
    ASSERT_TRUE(callOperation(*bar, "Click" + button));
  }
  EXPECT_EQ(game->trace, "OnSpin START_ROLL");
  EXPECT_FALSE(bar->hasOpenWindow());
  EXPECT_EQ(bar->betLevel(), 0);
  EXPECT_EQ(requests(), 1);
}

TEST_F(BarPlayer, TakesKeysOnlyWhileNothingLiesAboveIt) {
  int backs = 0;
  global().canClickBackBtn = true;
  global().navigation.OnBackEvent = [&](const Navigation::Leave& answer) {
    // A Back that gets here while a window of the bar is open is not counted. `backs` therefore
    // grows only when the key had nothing left to close.
    backs += !bar->hasOpenWindow();
    answer(nullptr, false);
  };
  bar->ClickBet();
  // Both keys are tried under an alert and then under a common page. The bet window below must
  // outlast all four presses.
  const auto closeAlert = WindowManager::Alert("above");
  key(Key::Space);
  key(Key::Back);
  closeAlert();
  pass(0.5);
  common().Open("qrCode");
  key(Key::Space);
  key(Key::Back);
  common().CloseAll();
  pass(0.5);
  EXPECT_TRUE(bar->betChooser->isOpen());

  // The first Back closes the bet window. In the info pages ClickInfo, Space and Back make the
  // game hear OnInfo 0, 2 and 1, and only the next Back reaches the navigation.
  key(Key::Back);
  bar->ClickInfo();
  key(Key::Space);
  key(Key::Back);
  EXPECT_FALSE(bar->hasOpenWindow());
  EXPECT_EQ(game->trace, "OnInfo(0) OnInfo(2) OnInfo(1)");
  EXPECT_EQ(backs, 0);
  key(Key::Back);
  EXPECT_EQ(backs, 1);
  key(Key::Space);
  awaitSpins(1);
}

// At a bet of 10 the gold of 25 pays for two spins and leaves 5, so the third is the one that
// cannot be paid.
struct BarPoorPlayer : BarTest, testing::WithParamInterface<bool> {
  BarPoorPlayer() : BarTest({R"({"do": "player", "gold": 25, "chip": 0})"}) {}
};

TEST_P(BarPoorPlayer, HearsOnceThatTheCreditHasRunOut) {
  const bool holds = GetParam();
  game->steps = loss();
  if (holds) pressSpin();
  else startAuto(2);
  // The wait needs the message, the return to normal play and both spins together. The three
  // seconds after it would show a second window if a still held button or auto-spin tried again.
  await([&] { return shown("content_lab") && bar->getNowPlayType() == PlayType::NORMAL && game->spins == 2; });
  pass(3);
  EXPECT_EQ(WindowManager::count(), 1);
  EXPECT_EQ(message(), bar->msg_json.message("msg_lab_003"));
  if (holds) releaseSpin();
  pass(0.1);
  tap("ok_btn");
  pass(3);
  EXPECT_EQ(WindowManager::count(), 0);
  EXPECT_EQ(bar->state(), BarState::IDLE);
  EXPECT_EQ(bar->getNowPlayType(), PlayType::NORMAL);
  EXPECT_EQ(requests(), 2);
}
// False runs the test with auto-spin, true with hold-spin.
INSTANTIATE_TEST_SUITE_P(Holding, BarPoorPlayer, testing::Bool());

// Gold of 5 does not cover the bet of 10.
struct BarPayingPlayer : BarTest {
  BarPayingPlayer() : BarTest({R"({"do": "player", "gold": 5, "chip": 0})"}) {}
};

TEST_F(BarPayingPlayer, PlaysWithGoldWhoseArrivalHeHasNotHeardOf) {
  game->steps = loss();
  // The server adds the gold without the bar having heard of it. The first press therefore brings
  // the balance up to 5 + 77,000 = 77,005 and sends no spin, and the second press plays.
  practice.order(R"({"do": "player", "gold": 77000})");
  bar->ClickSpin();
  await([this] { return bar->state() == BarState::IDLE; });
  pass(1);
  EXPECT_EQ(message(), "");
  EXPECT_EQ(requests(), 0);
  EXPECT_EQ(topUI().gold_value(), 77005);
  bar->ClickSpin();
  awaitSpins(1);
}

TEST_F(BarPayingPlayer, LeavesAloneWhatTheSafeHasTakenOut) {
  // The answer to the deposit is held back for four seconds. The press after one second falls into
  // that time and must end in the message, while the last wait reaches seven seconds, well past
  // the answer.
  practice.order(R"({"do": "late", "route": "transaction/deposit", "seconds": 4})");
  bank().deposit(owner, 1, [](int, const JSON&) {});
  pass(1);
  bar->ClickSpin();
  pass(1);
  EXPECT_EQ(message(), bar->msg_json.message("msg_lab_003"));
  pass(5);
  EXPECT_EQ(seen(Protocol::Request::slotMacBuy), 2) << "out, and in again";
}

TEST_F(BarPlayer, SeesTheGoldOfAGiftCodeButNotTheWinOfARound) {
  store().codeRedemption(owner, "WELCOME", {});
  pass(1);
  expectLedgerShown();

  orderOutcome(R"({"spinResult": {"totalWin": [500, 0]}})");
  game->steps = win(5000);
  bar->ClickSpin();
  awaitSpins(1);
  // The amount is read after the spin has begun. The code redeemed next changes the balance in
  // mid-round, and showing the new one would give the win away before the reels do.
  const double shownBefore = topUI().gold_value();
  store().codeRedemption(owner, "ALL", {});
  pass(1);
  EXPECT_EQ(topUI().gold_value(), shownBefore);
}

TEST_F(BarPlayer, EndsHoldSpinWhenTheReleaseIsOutOfSight) {
  // Either the focus goes and no release is reported, or the button is hidden before the finger
  // lifts. In both cases the hold must end without the bar seeing the release.
  const std::function<void()> losses[] = {
      [this] { engine.setFocus(false); },
      [this] {
        bar->slotBtnUI_obj->hide();
        releaseSpin();
      },
  };
  for (const auto& loseRelease : losses) {
    install();
    game->steps = loss();
    pressSpin();
    awaitSpins(2);
    loseRelease();
    awaitState(BarState::IDLE);
    // Both causes are undone whichever was used, and a late release follows. It must not start or
    // continue anything, so the spins stay at two.
    engine.setFocus(true);
    bar->slotBtnUI_obj->show();
    releaseSpin();
    pass(2);
    EXPECT_EQ(bar->state(), BarState::IDLE);
    EXPECT_EQ(game->spins, 2);
  }
}

TEST_F(BarPlayer, KeepsNothingOfAGameWhoseSessionWasLost) {
  game->steps = win(30);
  // These settings belong to the game and must not reach the next one. After the new start
  // under8Skip is off again and the lowest level is 8, not the 1 given here.
  bar->Under8Skip();
  bar->SetBigWinThreshold(std::array{1.0, 2.0, 3.0, 4.0});
  startAuto(0);
  awaitState(BarState::CAN_SKIP_ANI);
  global().uiGoToGate();
  await([&] { return !game; });
  EXPECT_FALSE(bar->game.OnSpin);
  global().slotBtnController->hide();

  await([&] { return shown("ok_btn"); });  // the game that holds the player has no scene to return to
  pass(1);
  tap("ok_btn");
  awaitPlayer();
  // The requests are counted once the player is back. Five seconds at the machine without another
  // one show that auto-spin did not go on.
  const int before = requests();
  sitDown();
  pass(5);
  EXPECT_EQ(requests(), before);
  EXPECT_EQ(bar->state(), BarState::IDLE);
  EXPECT_FALSE(bar->game.under8Skip);
  EXPECT_EQ(bar->game.levels.medi, 8);
}

TEST_F(BarPlayer, StartsWithTheStoredBetIfTheGameHasIt) {
  const std::string key = "LastBetLevel" + user().gid;
  bar->ClickBet();
  pass(0.3);
  tap("bet_1");
  pass(0.3);
  EXPECT_EQ(engine.settings().whole(key), 1);
  const struct {
    std::string stored, bet;
  } cases[] = {{"7", "200"}, {"-1", "200"}, {"2", "500"}, {"rubbish", "10"}};
  for (const auto& [stored, bet] : cases) {
    // The last case is stored as text, which also keeps it from std::stoi, which would throw.
    // Stored numbers that are no level of the game, such as -1, lead to a bet of 200, while text
    // that is no number leads to 10.
    if (stored == "rubbish") engine.settings().set(key, stored);
    else engine.settings().set(key, std::stoi(stored));
    install();
    EXPECT_EQ(label("totalbet_lab"), bet) << stored;
  }
}

TEST_F(BarPlayer, CountsAGoodTimeDownAndPaysItsReward) {
  int announced = 0;
  // Five calls make two announcements, at the first 125 and at the first 0; the repeated 0 adds
  // none. The wait of three seconds at the end of a turn lets a message go, or the next turn would
  // count it again.
  for (const int seconds : {125, 124, 9, 0, 0}) {
    bar->SetGPartyLab(0, seconds);
    pass(0.3);
    announced += WindowManager::count();
    if (seconds == 125) {
      EXPECT_EQ(message(), bar->msg_json.message("gpartyStart_msg"));
      // 125 seconds are two minutes and five.
      EXPECT_THAT(label("GParty_lab"), testing::EndsWith("\n2:05"));
    }
    pass(3);
    if (seconds != 9) continue;
    // More than three seconds have passed since the call and the label still reads 0:09, so it
    // shows the last number given and does not run down by itself.
    EXPECT_THAT(label("GParty_lab"), testing::EndsWith("\n0:09"));
    game->steps = loss();
    orderOutcome(R"({"spinResult": {"totalWin": [0, 0], "free": {}}})");
    const double before = user().mac_gold;
    bar->ClickSpin();
    awaitState(BarState::IDLE);
    EXPECT_TRUE(bar->HaveGParty());
    // The round is a loss, yet the gold is unchanged: no bet was taken for it.
    EXPECT_EQ(user().mac_gold, before);
  }
  EXPECT_EQ(announced, 2);
  EXPECT_EQ(label("GParty_lab"), "");
  EXPECT_FALSE(bar->inGParty);
}

TEST_F(BarPlayer, WatchesAReplayAtItsOwnBetWithoutARequest) {
  std::vector<bool> exits;
  bar->game.onReplayDone = [this] { game->note("onReplayDone"); };
  // Both callbacks write into the same list. The entry adds two trues, one from each, and the exit
  // only a single false.
  bar->game.onReplayExit = [&](bool entry) { exits.push_back(entry); };
  bar->onReplayExitDoEvent = [&](bool entry) { exits.push_back(entry); };
  game->steps = win(30);
  bar->InitObj(3, true, JSON::Parse(R"({"gid": "1", "bet": 70, "spinResult": {"totalWin": [0, 1]}})"));
  bar->ClickSpin();
  awaitState(BarState::GAME_END);
  // At the end of a replay Space leads to onReplayDone where a played round would be taken.
  key(Key::Space);
  EXPECT_THAT(game->trace, testing::EndsWith("GAME_END onReplayDone"));
  EXPECT_EQ(label("totalbet_lab"), "70");
  EXPECT_EQ(requests(), 0);

  bar->clickReplayEntry();
  bar->clickReplayExit();
  EXPECT_THAT(exits, testing::ElementsAre(true, true, false));  // the window that began it hears of it once
  // Without a replay the bar returns from the recorded bet of 70 to its own of 10.
  bar->InitObj(3);
  EXPECT_EQ(label("totalbet_lab"), "10");
}

TEST_F(BarPlayer, SeesWhoseReplayItIsIfThatPlayerAllowsIt) {
  const std::pair<std::string, std::string> cases[] = {
      {"30003", "Dara"}, {"30020", ""}, {"404", ""}, {user().gid, user().userdata.nickname}};
  for (const auto& [gid, name] : cases) {
    bar->InitObj(3, true, {{"gid", gid}, {"bet", 70}, {"spinResult", JSON{{"totalWin", JSON::Parse({0, 1})}}}});
    pass(0.5);
    EXPECT_TRUE(shown("replay_obj"));
    // The replay is on show in all four cases; only the player's name depends on the answer. The
    // user's own replay shows his own nickname.
    EXPECT_EQ(shown("replayPlayerObj") ? label("playerName_lab") : "", name) << gid;
  }
}

TEST_F(BarPlayer, AnswersTheKeepQuestionOnceAndWithAProperPassword) {
  std::vector<std::string> kept;
  const auto answer = [&](SlotButtonKeepUI::Result, const std::string& password) { kept.push_back(password); };
  bar->keepUI->OpenKeepWindow(1, true, 90, 6, answer);
  // The 90 given above is shown divided by 60.
  EXPECT_THAT(label("time_lab"), testing::HasSubstr("1.5"));
  Input& password = *shown("pw_input")->get<Input>();
  password.setText("abc");
  bar->keepUI->ClickKeepMac();
  EXPECT_EQ(WindowManager::count(), 1);
  WindowManager::Reset();

  // This password has four characters but five bytes in UTF-8, and must arrive unchanged. The
  // refused "abc" gave a message and no answer; once one is given, the later buttons add none.
  password.setText("abçd");
  bar->keepUI->ClickKeepMac();
  bar->keepUI->ClickExitMac();
  bar->keepUI->ClckiCloseBtn();
  pass(1);
  EXPECT_THAT(kept, testing::ElementsAre("abçd"));
}

TEST_F(BarPlayer, TurnsARuleOfAutoSpinOnByChoosingItsValue) {
  tap("auto_btn");
  pass(0.5);
  // The press must leave no trace in the stored choices.
  bar->autoUI->ClickChoice(SlotButtonAutoUI::BonusStop);  // this game has none
  bar->autoUI->ClickValue(SlotButtonAutoUI::BetStop);
  pass(0.5);
  tap("choice_0");
  pass(0.5);
  tap("autoStart_btn");
  awaitSpins(1);
  // The third entry is 1 although only the value of that rule was chosen; its switch was never
  // pressed.
  EXPECT_EQ(engine.settings().text("AUTOSETTING" + user().gid), R"({"tempo":0,"choice":[1,2,1,0,0,0,1,0,0,0,0,0]})");
}

TEST_F(BarPlayer, SavesOnePictureOfAMegaWinForTwoPresses) {
  const TestFolder pictures;
  engine.device().setPictures(pictures.path);
  // 50 times the bet of 10 is exactly where a mega win begins.
  game->steps = win(500);
  bar->ClickSpin();
  awaitState(BarState::CAN_SKIP_ANI);
  pass(0.5);
  tap("shot_btn");
  tap("shot_btn");
  pass(0.5);
  const auto isPicture = [](const auto& file) { return file.path().extension() == ".png"; };
  EXPECT_EQ(std::ranges::count_if(std::filesystem::recursive_directory_iterator(pictures.path), isPicture), 1);
}

TEST_F(BarPlayer, HurriesATakeOnFromTheAmountsShown) {
  TakeRun& take = game->node().add<TakeRun>();
  int ends = 0;
  take.seconds = 10;
  take.start({1000, 0, 0}, {2000, 0, 0}, [&] { ++ends; });
  pass(5);
  // After 5 of 10 seconds 1,500 is shown. The remaining 500 now take one second, so half a second
  // later the amount is 1,750; a count begun anew from 1,000 would be at 1,500.
  take.hurry(1);
  pass(0.5);
  EXPECT_NEAR(topUI().gold_value(), 1750, 1);
  // This runs past the end of the original ten seconds too, so a second call of the ending would
  // be noticed.
  pass(10);
  EXPECT_EQ(topUI().gold_value(), 2000);
  EXPECT_EQ(ends, 1);
}

}  // namespace
