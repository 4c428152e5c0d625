// What SBHZ brings beside the plain rounds: a monkey who stays whole, reels that lock, and the roulette.
#include "engine/motion/timeline.h"
#include "engine/text/label.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/sbhz/game_data.h"
#include "slot_games/sbhz/monkey_feed.h"
#include "slot_games/sbhz/wheel_run.h"
#include "tests/support/drawn_rounds_test.h"

namespace {

using Symbols = std::vector<int>;

// A monkey comes in as 2, 1, 0. Once a 2 has been shown, the feed puts 1 and 0 in place of what
// was asked for; a 1 or 0 without its 2 gives way to the symbol before it. So 6, 1, 0 is shown as
// 6, 6, 6.
TEST(MonkeyFeed, NoMonkeyPassesInPiecesAndTheResultStaysAsItIs) {
  struct Case {
    const char* name;
    // The symbol that the feed stands on before it starts. With 2 a monkey is already half in, so
    // the first two symbols become 1 and 0.
    int top;
    bool onFreeGame, monkeyGroup;
    Symbols passing, stopping, shown;  // in the order in which they come in; the last stopping one is the top row
  };
  // The result comes before whole monkeys. In the early stop the 7 arrives for row 3 and stays
  // although a monkey was begun, while in the jump out of one the 7 and 8 for rows 6 and 5 still
  // give way to 1 and 0. In the two walks the first symbol fills three places before the result
  // shows.
  for (const Case& one : std::vector<Case>{
           {"cut at the top", 2, false, false, {7, 8, 9}, {}, {1, 0, 9}},
           {"a start inside of one", 5, false, false, {6, 1, 0, 2, 1, 0}, {}, {6, 6, 6, 2, 1, 0}},
           {"a jump out of one", 5, false, false, {6, 2}, {7, 8, 9, 9, 4, 4, 4}, {6, 2, 1, 0, 9, 9, 4, 4, 4}},
           {"a jump into one", 5, false, false, {6}, {1, 0, 2, 1, 0, 4, 4}, {6, 6, 6, 2, 1, 0, 4, 4}},
           {"an early stop", 5, false, false, {2}, {7, 4, 4, 5}, {2, 7, 4, 4, 5}},
           {"a group", 5, false, true, Symbols(11, 7), {}, {2, 1, 0, 7, 7, 7, 7, 7, 2, 1, 0}},
           {"a walk of fruit", 5, true, false, {11}, {10, 10, 4, 10, 4}, {11, 11, 11, 4, 10, 4}},
           {"an empty walk", 5, true, false, {10}, {11, 11, 4, 10, 4}, {10, 10, 10, 4, 10, 4}}}) {
    MonkeyFeed feed;
    feed.standOn(one.top);
    feed.start(one.onFreeGame, one.monkeyGroup);
    Symbols shown;
    // A passing symbol has no row, so the feed is free to replace it.
    for (const int symbol : one.passing) shown.push_back(feed.next(symbol, std::nullopt));
    int row = static_cast<int>(one.stopping.size());
    // The row is counted down before the call: four stopping symbols get the rows 3, 2, 1 and 0.
    for (const int symbol : one.stopping) shown.push_back(feed.next(symbol, --row));
    EXPECT_EQ(shown, one.shown) << one.name;
  }
}

TEST(WheelRun, ItNeverJumpsOrTurnsBackAndRestsInTheMiddleOfItsSegment) {
  for (const int segments : {6, 8, 10}) {
    for (int awarded = 0; awarded < segments; ++awarded) {
      const WheelRun run(segments, awarded);
      for (double time = 0; time < run.seconds(); time += 0.1) {
        // Within a tenth of a second the wheel may stand still or turn on by less than 50 degrees,
        // but not turn back.
        ASSERT_THAT(run.angleAt(time + 0.1) - run.angleAt(time), testing::AllOf(testing::Ge(0), testing::Lt(50)));
      }
      // Turns the angle into segments, read a second after the end to show that the wheel stays
      // there. With 8 segments and 3 awarded, 135 degrees and any number of full turns leave the
      // remainder 0.
      const double place = run.angleAt(run.seconds() + 1) / 360 * segments;
      EXPECT_NEAR(std::remainder(place - awarded, segments), 0, 1e-6);
    }
  }
}

class SBHZTest : public DrawnRoundsTest {
protected:
  SBHZTest() {
    sitDown("1022");
    // Counts the sounds by name from the moment the player has sat down.
    scene().sounds().begins.add([this](const std::string& sound) { ++heard[sound]; });
  }

  // Dereferences what it finds, so the name must exist in the scene; the node itself may be
  // hidden.
  Node& node(const std::string& name) const { return *scene().node().findDescendant(name); }
  std::string count() const { return node("count").find("time")->get<Label>()->text(); }
  bool rolls(int reel) const { return !dynamic_cast<ReelSet&>(scene().plate()).reel(reel).isAtRest(); }
  // For each reel: "m" where a monkey stands, "B" if he has his blaze.
  std::string locks() const {
    std::string marks;
    for (const char* name : {"locked_0", "locked_1", "locked_2"}) {
      // A dash is a reel without a monkey: "mB-" means one without blaze, one with it, and a free
      // reel.
      marks += !node(name).isShown() ? '-' : node(name).find("wildBG")->isShown() ? 'B' : 'm';
    }
    return marks;
  }

  // Asking for a name with [] enters it with 0, so a check of the whole map has to follow a
  // clear() without such a question in between.
  std::map<std::string, int> heard;
};

TEST_F(SBHZTest, ClientAndServiceAgreeOnPrizesAndOnWhichReelsAreLocked) {
  int lockedSpins = 0;
  forDrawnSpins(500, [&] {
    const SpinData& spin = scene().spin();
    // A copy, because the parts of the monkey are turned into 20 for the pay tables while the
    // scene keeps its own data.
    SlotData paying = spin.slotdata;
    for (SlotData::Prize& prize : paying.prize_list) {
      EXPECT_EQ(std::ranges::count(prize.pos, 20), 0);
      std::ranges::replace_if(prize.pos, sbhz::IsMonkey, 20);
    }
    expectPrizesByTheTables(paying);
    int newLocks = 0;
    for (int reel = 0; reel < 3; ++reel) {
      // A reel stands exactly when the service sends 20 at its top.
      EXPECT_EQ(std::ranges::count(spin.standingReels, reel), spin.plate["reels"][reel][0].i() == 20);
      newLocks += FirstLock(spin, reel);
    }
    // In the paid spin a new lock goes together with winning free games; within the free games
    // each new lock adds one more.
    if (spin.now_times == 0) EXPECT_EQ(newLocks > 0, spin.total_times > 0);
    else EXPECT_EQ(newLocks, spin.addedTimes);
    lockedSpins += !spin.standingReels.empty();
  });
  EXPECT_GT(lockedSpins, 10);
}

TEST_F(SBHZTest, OnlyTheThreePartsInTheirOrderLockAReel) {
  for (const auto& [column, locksIt] :
       {std::pair{"[0,1,2]", true}, {"[1,0,2]", false}, {"[0,0,0]", false}, {"[20,20,20]", false}}) {
    const JSON outcome = sample("free");
    // Only the first column changes from case to case, so the other two reels cannot decide the
    // result.
    outcome["spinResult"]["free"]["results"][0]["plate"].json().Set(
        "reels", JSON::Parse(joined("[", column, ",[20,20,20],[4,20,4]]")));
    parse(outcome);
    scene().data().InitFreeGameData(0);
    // The reply has 20 in this cell, and the client holds the part 1 there instead.
    EXPECT_EQ(scene().spin().slotdata.reels[5], 1);
    // A lock made in the first free game shows as a standing reel in the next one, so the second
    // has to be set up before the check.
    scene().data().InitFreeGameData(1);
    EXPECT_EQ(std::ranges::count(scene().spin().standingReels, 0), locksIt) << column;
  }
}

TEST_F(SBHZTest, TheRouletteTellsANumberThatItsWheelLacksAndAFruitWithoutAStrip) {
  const JSON outcome = sample("freeOffWheel");
  outcome["spinResult"]["free"].json().Set("type", 7);
  spinFor(outcome);
  await([&] { return shown("neon"); });
  std::vector<std::string> wheel;
  for (const auto& segment : node("roultterTransform").children()) {
    wheel.push_back(segment->getInDescendants<Label>()->text());
  }
  // The wheel has to carry the awarded 1, or it could not come to rest on what the count tells.
  EXPECT_THAT(wheel, testing::Contains("1"));
  EXPECT_EQ(count(), "1");
  EXPECT_EQ(node("item").get<Reel>()->symbolAt(0), 9);
  awaitFreeSpin(1);
}

TEST_F(SBHZTest, OnlyThePlayerStopsTheReelsAndNotWhileTheMonkeyFlies) {
  spin("hook");
  await([&] { return shown("flyer"); });
  // Calls the game directly, past the button, so that the game's own refusal is tested.
  bar().game.OnStop({.stopType = StopType::PLAYER});
  pass(1);
  EXPECT_EQ(bar().state(), BarState::START_ROLL);
  awaitBar(BarState::CAN_SKIP_ROLL);
  // Stopping is allowed by now, but this kind of stop does not come from the player and must leave
  // the reels rolling.
  bar().game.OnStop({.stopType = StopType::SKIP});
  EXPECT_EQ(heard["reel_stop"], 0);
  bar().ClickStop();
  EXPECT_EQ(heard["reel_stop"], 1);
}

TEST_F(SBHZTest, ReelsThatThePlayerStopsLandDeeperInFreeGamesUnlessAMonkeyIsAmongThem) {
  spin("free");
  for (const auto& [freeSpin, sound] : {std::pair{1, "monkey_down"}, {3, "free_reel_stop"}}) {
    awaitFreeSpin(freeSpin);
    awaitBar(BarState::CAN_SKIP_ROLL);
    // Cleared right before the click, and no time passes after it, so the map holds just the sound
    // of the stop itself.
    heard.clear();
    bar().ClickStop();
    EXPECT_THAT(heard, testing::ElementsAre(testing::Pair(sound, 1)));
  }
}

TEST_F(SBHZTest, TheRouletteDrawsCountAndFruitAndEachMonkeyLocksOnceUntilTheRoundIsOver) {
  std::optional<RoundReport> afterRoll;
  scene().round().reports.add([&](const RoundReport& report) {
    // Keeps the first such report only, which is that of the paid spin; later ones would overwrite
    // it.
    if (!afterRoll && report.state == BarState::AFTER_ROLL) afterRoll = report;
  });
  spin("free");
  await([&] { return node("arrow").angles().z > 5; });  // a slice kicks it
  await([&] { return shown("neon"); });
  for (const Node* slice : node("roultterTransform").children()) {
    const bool isDrawn = slice->isShown() && slice->getInDescendants<Label>()->text() == "3";
    // The other slices keep the position zero.
    EXPECT_EQ(slice->position().length() > 0, isDrawn) << "only that one stands forward";
  }
  EXPECT_TRUE(afterRoll->haveBonus);
  EXPECT_FALSE(afterRoll->haveFree);
  EXPECT_EQ(count(), "3");
  EXPECT_EQ(node("item").get<Reel>()->symbolAt(0), 4);

  awaitFreeSpin(1);
  pass(0.2);
  EXPECT_EQ(locks(), "-B-");
  // Each free game takes one from the count as it begins: 3 becomes 2 here. The monkey on the
  // first reel then adds one, and the second game brings the 3 back to 2.
  EXPECT_EQ(count(), "2");
  EXPECT_TRUE(rolls(0) && !rolls(1));
  awaitBar(BarState::CAN_SKIP_ANI);
  EXPECT_EQ(locks(), "mB-");
  awaitFreeSpin(2);
  EXPECT_EQ(locks(), "BB-");
  EXPECT_EQ(count(), "2");  // one was added
  awaitBar(BarState::GAME_END);
  EXPECT_EQ(locks(), "BB-");
  takeWin();
  EXPECT_EQ(locks(), "---");
  EXPECT_EQ(heard["monkey_down"], 2);
  EXPECT_EQ(heard["wild_lock"], 2);
  // Three games were won and one was added.
  EXPECT_EQ(heard["less_time"], 4) << "once for each free game";
}

TEST_F(SBHZTest, FreeGamesGoOnWithAllReelsLockedAndTheMonkeysLeaveBeforeAJackpot) {
  const JSON outcome = sample("free");
  // All three reels lock in the paid spin, so no reel is left to roll in the free games, and the
  // round must still come to its end.
  outcome["spinResult"]["plate"].json().Set("reels", JSON::Parse("[[0,1,2],[0,1,2],[0,1,2]]"));
  outcome.Add("jackpot", JSON{{"type", 1}});
  spinFor(outcome);
  awaitFreeSpin(2);
  EXPECT_EQ(locks(), "BBB");
  awaitBar(BarState::AFTER_ROLL);
  EXPECT_EQ(node("night").get<Timeline>()->speed(), 1);
  await([&] { return scene().Jp_obj->isShown(); });
  EXPECT_EQ(locks(), "---");
}

TEST_F(SBHZTest, AReplayThatIsLeftDuringTheRouletteLeavesNothingOfIt) {
  replay("freeOffWheel");
  await([&] { return heard["roulette_0"] > 0; });
  bar().clickReplayEntry();
  heard.clear();
  // Long enough for a step of the roulette that was not cancelled to make its sound or show its
  // part.
  pass(8);
  EXPECT_THAT(heard, testing::IsEmpty());
  EXPECT_EQ(locks(), "---");
  for (const char* name : {"other", "fitting", "free_look"}) EXPECT_FALSE(node(name).isShown()) << name;
}

}  // namespace
