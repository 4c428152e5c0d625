// The jackpot game, played from XX.
#include "tests/support/machine_test.h"

#include "models/slots/slot.h"
#include "slot/jackpots/jp_black.h"
#include "slot/jackpots/jp_game_manager.h"
#include "slot/jackpots/jp_game_pick.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/round/slot_round.h"

namespace {

using STAT = JpGameManager::STAT;

// Sits at machine 1000 and plays whole spins through the scene's own buttons and labels. A test
// calls win() first, follows the game with the await helpers, which wait for a state and not for a
// fixed time, and closes with takeWin().
class JackpotTest : public MachineTest {
protected:
  JackpotTest() { sitDown("1000"); }

  JpGameManager& game() const { return *scene().jackpotGame().jpGameManager; }
  // The sample is chosen before the click, since the spin it starts is the one that must bring the
  // jackpot. The wait ends as soon as the jackpot is on show, which is still before cells can be
  // pressed.
  void win(const std::string& sample) {
    next(sample);
    bar().ClickSpin();
    await([&] { return scene().Jp_obj->isShown(); });
  }
  void awaitStat(STAT stat) {
    await([&] { return game().stat() == stat; });
  }
  void awaitShown(const char* name) {
    await([&] { return shown(name); }, 20);
  }
  // Gives the number of presses that counted.
  int pressAll() {
    for (const auto& cell : game().picks) cell->OnClick();
    // Counts every cell picked so far, those of earlier calls and single presses included, not
    // just the ones from this loop.
    return picked();
  }
  int picked() const {
    return static_cast<int>(std::ranges::count_if(game().picks, [](const auto& cell) { return cell->isPick(); }));
  }
  void press(const char* name) {
    tap(name);
    pass(0.1);
  }
  void takeWin() {
    // The jackpot has to be gone before the win is taken. Waiting for IDLE afterwards makes sure
    // the ledger is compared when the bar has settled.
    await([&] { return !scene().Jp_obj->isShown(); });
    press("take_btn");
    awaitBar(BarState::IDLE);
    expectLedgerShown();
  }
};

TEST_F(JackpotTest, ThePercentageClimbsByTheBonusAndTheBoardCountsTheTotal) {
  // Each total is the pot times the percentage: 1,000,000 at 135 percent gives 1,350,000. The
  // second pot, 3,000,000,000, doesn't fit a signed 32-bit number.
  const std::array<const char*, 3> cases[] = {{"gamePot35", "135", "1,350,000"}, {"hugePot", "105", "3,150,000,000"}};
  for (const auto& [sample, percent, total] : cases) {
    SCOPED_TRACE(sample);
    win(sample);
    awaitStat(STAT::OPENING);
    // Presses during the opening are dropped, so no cell may be used up before the picking begins.
    EXPECT_EQ(pressAll(), 0);
    awaitStat(STAT::GAMEING);
    EXPECT_EQ(label("lb_percent"), "100");
    // The bonus runs out before twelve picks, and the presses after that no longer count.
    EXPECT_LT(pressAll(), 12);
    // The label climbs step by step, so it's read only after it has had time to arrive.
    pass(2.5);
    EXPECT_EQ(label("lb_percent"), percent);
    awaitShown("endResultBtn");
    EXPECT_EQ(game().stat(), STAT::END);
    // Nobody presses the end button here: the game goes from END to NONE on its own, and the final
    // value is read then.
    awaitStat(STAT::NONE);
    EXPECT_EQ(label("lb_value_end"), total);
    takeWin();
    EXPECT_FALSE(topUI().inJpGame() || shown("fireworks_0") || shown("shot_btn"));
  }
}

TEST_F(JackpotTest, ARoomWithARatioShowsPotAndCreditInItsOwnMoney) {
  // The ratio is set before the spin so that the game opens with it. The pot of 1,000,000 then
  // reads 10,000,000, and 135 percent of that is 13,500,000.
  global().QOR->sysConfig_json["roomInfo"].json().Set("ratio", std::vector(4, 10));
  win("gamePot35");
  awaitStat(STAT::GAMEING);
  EXPECT_EQ(label("lb_jp1"), "10,000,000");
  pressAll();
  awaitStat(STAT::NONE);
  EXPECT_EQ(label("lb_value_end"), "13,500,000");
  takeWin();
  // Only the shown credit is multiplied; the stored value stays in the base unit.
  EXPECT_EQ(topUI().gold_show(), 10 * topUI().gold_value());
}

TEST_F(JackpotTest, ACellCountsOnceAndWithoutABonusTheFirstPressIsTheLast) {
  win("gamePot140");
  awaitStat(STAT::GAMEING);
  // Twelve presses on cell 3 count as one pick and cell 4 adds the second. If repeats counted,
  // they could use up the bonus and end the picking.
  for (int again = 0; again < 12; ++again) game().picks[3]->OnClick();
  game().picks[4]->OnClick();
  EXPECT_EQ(picked(), 2);
  EXPECT_EQ(game().stat(), STAT::GAMEING);
  pressAll();
  takeWin();

  win("gamePot0");
  awaitStat(STAT::GAMEING);
  // With nothing to deal out, the first pick ends the game and the other presses are ignored.
  EXPECT_EQ(pressAll(), 1);
  takeWin();
}

TEST_F(JackpotTest, WhoeverNeverPressesIsServed) {
  win("lobbyPot");
  awaitStat(STAT::GAMEING);
  // After 28.8 seconds the timer shows its last second and nothing is picked yet. At 30.2 seconds
  // the game has made the picks itself, two for this bonus.
  pass(28.8);
  EXPECT_EQ(label("lb_timer"), "1");
  EXPECT_EQ(picked(), 0);
  pass(1.4);
  EXPECT_EQ(picked(), 2);
  takeWin();
}

TEST_F(JackpotTest, ThePowerJackpotHasNoPicksAndLetsNoPressThrough) {
  win("powerPot");
  press("info_btn");
  awaitShown("end_result");
  pass(2);
  // While the result is running, the info button and the back and home events must open nothing,
  // neither a panel nor the question about keeping the machine.
  press("info_btn");
  global().navigation.PreviousEvent();
  global().navigation.HomeEvent();
  pass(0.5);
  EXPECT_FALSE(shown("keepMac_btn"));
  EXPECT_FALSE(bar().infoIsOpen || shown("treasure") || shown("endResultBtn"));
  awaitShown("endResultBtn");
  press("endResultBtn");
  // The expected amount comes from the reply itself, so the sample's pot may change without
  // touching this test.
  const double pot = scene().data().spinCallBack_json["jpPrize"]["jp2"].d();
  EXPECT_EQ(label("lb_value_end"), formatNumber(pot, "N0"));
  takeWin();
}

TEST_F(JackpotTest, AReplayShowsTheRecordedWinUnderItsButtons) {
  // Kept to show at the end that watching a replay pays nothing out.
  const double credit = topUI().gold_value();
  for (const auto& [sample, total] : {std::pair{"xxGamePot", "1,350,000"}, {"xxPowerPot", "88,000,000"}}) {
    SCOPED_TRACE(sample);
    JSON reply = nullptr;
    practice.with([&, name = sample](practice::World& world) {
      reply = world.replies.document("game/slotGame.macHandler.replay", name);
    });
    bool hasLeft = false;
    scene().round().onReplay(reply["data"].json(), [&](bool) { hasLeft = true; });
    awaitShown("end_result");
    pass(11);
    EXPECT_EQ(label("lb_value_end"), total);
    EXPECT_FALSE(shown("endResultBtn") || shown("shot_btn"));

    // Replaying clears the running jackpot first and then plays it again from the start.
    press("replay_btn");
    EXPECT_FALSE(shown("JackpotGame"));
    awaitShown("end_result");
    pass(1);
    // Leaving after one second cuts the second showing short, so the callback must come and no
    // effect may stay behind.
    press("replayBack_btn");
    EXPECT_TRUE(hasLeft);
    EXPECT_FALSE(shown("JackpotGame") || shown("fireworks_0"));
    EXPECT_EQ(user().mac_gold, credit);
  }
}

TEST_F(JackpotTest, OnlyThePickGameTurnsTheTopBarOfAnUprightGame) {
  // Marks the machine as upright before the spin. The pick game turns the bar to landscape and
  // back again once the win is taken, while the power jackpot leaves it in portrait.
  slot().slots_data.at("1000").direction = 1;
  win("gamePot0");
  awaitStat(STAT::GAMEING);
  EXPECT_EQ(topUI().viewType(), TopBar::TYPE::Landscape);
  pressAll();
  takeWin();
  EXPECT_EQ(topUI().viewType(), TopBar::TYPE::Portrait);

  win("powerPot");
  awaitShown("end_result");
  EXPECT_EQ(topUI().viewType(), TopBar::TYPE::Portrait);
}

}  // namespace
