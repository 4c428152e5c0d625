// What DZ brings beside the plain rounds: several plates in a spin, closed rows, and the locks on both.
#include "practice/slots/games/dz/dz.h"

#include "engine/time/random.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/round/slot_round.h"
#include "slot_games/dz/game_data.h"
#include "tests/support/machine_test.h"

#include <set>

using testing::ElementsAre;

namespace {

// Strip 0 shows 1, 2, 3 from its first place on; strip 1 wilds, strip 2 a scatter.
std::optional<SpinData> read(const std::string& result, int closedRows = 3) {
  GameSettings game{.rows = 6, .wild = 20, .scatter = 21, .scatterReels = {0, 1, 2, 3, 4}, .scattersNeeded = 3};
  for (const int symbol : {1, 2, 3, 4, 21}) game.paytable[symbol] = {};
  const SlotGameData::Strips strips{{1, 2, 3, 4, 21, 1}, {20, 20, 20, 4}, {21, 4, 4, 4}};
  SpinData spin{SlotData(6, 5)};
  if (!dz::readPlates(JSON::Parse(result), game, strips, {1, 25}, closedRows, spin)) return std::nullopt;
  return spin;
}

// Each entry begins with a strip and a place on it. Reel 1 gets three wilds in its open rows; reel
// 3 has a scatter on its strip, but outside the open rows.
const std::string withWilds = "[[0,0,0],[1,0,0],[0,0,0],[2,0,1],[0,0,0]]";
// Reels 0, 2 and 3 each show a scatter in an open row, which reaches the three that the settings
// ask for.
const std::string withScatters = "[[2,0,0],[1,0,0],[2,0,0],[2,0,0],[0,0,0]]";

TEST(DZPlates, OnlyOpenRowsCount) {
  const std::string result =
      R"({"plate": {"c": 1, "strips": )" + withWilds + R"(}, "prizes": {"xWay": {"win": [9, 0], "prizes": [[1, 9]]}}})";
  const SlotData three = read(result)->slotdata, six = read(result, 0)->slotdata;
  // Symbol 1 lies once in the open rows of reels 0 and 2, and reel 1 adds three wilds: 1 * 3 * 1.
  EXPECT_EQ(three.prize_list.at(0).ways, 3);
  EXPECT_EQ(three.scatter_count, 0);
  EXPECT_THAT(three.wild_flag, ElementsAre(0, 1, 0, 0, 0));
  // With all six rows open, reels 0 and 2 show symbol 1 twice and reel 1 has five wilds. Its sixth
  // row is a 4, so the reel no longer counts as wild.
  EXPECT_EQ(six.prize_list.at(0).ways, 2 * 5 * 2);
  EXPECT_EQ(six.scatter_count, 4);
  EXPECT_THAT(six.wild_flag, testing::Each(0));
}

TEST(DZPlates, ARespinNeedsItsCountAndItsStripsAndScattersPayOnce) {
  const auto spin = [](int count, const std::string& second) {
    return read(R"({"prizes": {"scatter": {"win": [0, 2]}}, "plate": {"c": )" + std::to_string(count) +
                R"(, "strips": )" + withWilds + R"(, "strips1": )" + second + R"(, "strips2": )" + withScatters + "}}");
  };
  // The second and third strips are always in the reply; with a count of 1 they must be ignored.
  EXPECT_TRUE(spin(1, withScatters)->respins.empty());
  // Strip 7 does not exist among the three given, so the whole result is refused because of the
  // respin.
  EXPECT_FALSE(spin(2, "[[7,0,0],[1,0,0],[2,0,0],[2,0,0],[0,0,0]]"));
  const SpinData all = *spin(4, withScatters);
  // The count is 4, but only two further sets of strips follow, so there are two respins.
  ASSERT_EQ(all.respins.size(), 2);
  EXPECT_THAT(all.respins[0].standingReels, ElementsAre(1));
  // The scatter win of 2 times 25 is added on the first plate that shows three scatters. The third
  // value stays at 50 although its plate shows them again.
  EXPECT_THAT((std::array{all.slotdata.addWin, all.respins[0].slotdata.addWin, all.respins[1].slotdata.addWin}),
              ElementsAre(0, 50, 50));
}

class DZTest : public MachineTest {
protected:
  DZTest() { sitDown("1011"); }

  const Reel& reel(int number) const { return dynamic_cast<ReelSet&>(scene().plate()).reel(number); }
  // Searches below one node, because each of the three locks has a label called count.
  std::string text(const Node& node, const char* label) const {
    return node.findDescendant(label)->get<Label>()->text();
  }
  std::vector<std::string> locks() const {
    return {text(*shown("lock_0"), "count"), text(*shown("lock_1"), "count"), text(*shown("lock_2"), "count")};
  }
  std::string maximum() const { return shown("maxCount_lab")->get<Label>()->text(); }

  // What the ways that the client has counted pay by the table, on all plates of the current spin.
  double countedWin() const {
    double sum = 0;
    // Walks through the respins by making each the current spin, so the data is left at the last
    // one. The caller can then go on to the next free game.
    for (SpinParser& data = scene().data();; data.InitReSpinData()) {
      for (const SlotData::Prize& prize : scene().spin().slotdata.prize_list) {
        // A prize without ways, such as one for scatters, is paid by the number of lines instead.
        sum += scene().settings().paytable.at(prize.item)[prize.count - 1] * (prize.ways > 0 ? prize.ways : data.line);
      }
      if (!data.HaveReSpin()) return sum;
    }
  }
};

TEST_F(DZTest, TheWaysThatTheClientCountsAreThoseThatTheServicePays) {
  std::optional<practice::DZ> game;
  // The service's game is built from the practice world, so it has to be created inside this call.
  practice.with([&](practice::World& world) { game.emplace(world); });
  Random random;
  random.seed(1);
  SpinParser& data = scene().data();
  int freeSpins = 0;
  for (int round = 0; round < 300; ++round) {
    const JSON outcome = game->draw({.lines = 25, .random = random});
    SCOPED_TRACE(outcome.ToString());
    data.spinCallBack(outcome, [&] { data.InitMainData(1, outcome["spinResult"].json(), {}); });
    double sum = countedWin();
    // The current count doubles as the index of the next free game, and InitFreeGameData has to
    // raise it for the loop to end.
    for (; scene().spin().now_times < scene().spin().total_times; ++freeSpins) {
      data.InitFreeGameData(scene().spin().now_times);
      sum += countedWin();
    }
    // The sum counted by the client covers the paid plate, the respins and the free games, and
    // must equal both the announced total and the running win.
    ASSERT_EQ(sum, scene().spin().slotdata.totalWin);
    ASSERT_EQ(sum, scene().spin().slotdata.addWin);
  }
  EXPECT_GT(freeSpins, 0);
}

TEST_F(DZTest, WildReelsStandUnderTheirFramesAndEachRespinCountsOnFromTheLast) {
  std::vector<std::pair<double, double>> counts;
  scene().round().reports.add([&](const RoundReport& report) {
    if (report.state == BarState::START_ROLL) counts.emplace_back(report.baseWin, report.totalWin);
  });
  spin("respins");
  await([&] {
    // Stop is clicked again at each poll, so each respin is cut short as well, until the plate and
    // its three respins have started.
    bar().ClickStop();
    return counts.size() == 4;
  });
  pass(0.1);
  for (int number = 0; number < 5; ++number) {
    const bool stands = number >= 1 && number <= 3;
    EXPECT_EQ(reel(number).isAtRest(), stands) << number;
    EXPECT_EQ(shown("frame_" + std::to_string(number)) != nullptr, stands) << number;
  }
  // The win a respin starts from is the total reported at the start before it.
  for (std::size_t place = 1; place < 4; ++place) EXPECT_EQ(counts[place].first, counts[place - 1].second);
  takeWin();
  EXPECT_FALSE(shown("seal"));

  const std::vector<int> before = scene().plate().symbols();
  // Empties the plate first, so that symbols found after the entry must have come from the entry.
  scene().plate().show({});
  scene().EnterMac(bar().mac_no, 1, "", [](int, const JSON&) {}, true, false);
  pass(1);
  const std::vector<int> after = scene().plate().symbols();
  // The first fifteen cells are the three closed rows; only the open rows below them are compared.
  EXPECT_TRUE(std::equal(before.begin() + 15, before.end(), after.begin() + 15)) << "the open rows on return";
}

TEST_F(DZTest, ASeriesWhoseLastSpinWinsByARespinAloneTakesThatToo) {
  SlotButtonAuto& series = bar().autoSpin();
  // The series is set to end by its count. That count is then raised to its maximum, which makes
  // the spin with respins the last one.
  series.set(SlotButtonAuto::CountStopBool, 1);
  next("respins");
  bar().ClickAuto();
  bar().autoUI->ClickStart();
  while (series.nowCount() < series.maxCount()) series.addAutoCount();
  awaitBar(BarState::START_ROLL);
  // No win is known yet when the roll starts, so the series must not settle its end before the
  // respin has added one.
  EXPECT_EQ(bar().spin().totalwin, 0);
  awaitBar(BarState::IDLE);
  EXPECT_FALSE(bar().isAuto());
  expectLedgerShown();
}

TEST_F(DZTest, TheLanternsRunWhileTheReelsRollAndBlinkTogetherForAWin) {
  const auto alphas = [&] {
    std::set<float> found;
    // A set keeps only different brightnesses: six values among eight lamps mean a running light,
    // and a single value means that all of them blink together.
    for (int lamp = 0; lamp < 8; ++lamp) found.insert(shown("right_" + std::to_string(lamp))->alpha());
    return found;
  };
  spin("ways");
  awaitBar(BarState::CAN_SKIP_ROLL);
  EXPECT_EQ(alphas().size(), 6);
  awaitBar(BarState::CAN_SKIP_ANI);
  EXPECT_THAT(alphas(), ElementsAre(1));
  pass(0.3);
  EXPECT_THAT(alphas(), ElementsAre(testing::Lt(0.01)));
  takeWin();
  await([&] { return alphas().size() == 2; }, 3);
}

TEST_F(DZTest, BallsCountTheLocksDownAndAddedGamesComeWhenOneBreaks) {
  spin("free");
  awaitFreeSpin(1);
  EXPECT_THAT(locks(), ElementsAre("17", "10", "4"));
  awaitFreeSpin(2);
  // Four balls take each lock down by 4, and the last lock reaches 0. The next ball lowers only
  // the other two, as an open lock stays at 0.
  EXPECT_THAT(locks(), ElementsAre("13", "6", "0"));
  EXPECT_EQ(maximum(), "2");
  awaitBar(BarState::CAN_SKIP_ROLL);
  // The added game appears during the roll, when the lock breaks, and not already at the start of
  // the free spin.
  EXPECT_EQ(maximum(), "3");
  awaitFreeSpin(3);
  EXPECT_THAT(locks(), ElementsAre("12", "5", "0"));

  // The record is built from the last reply while that is still at hand, with the player's current
  // bet.
  const JSON record{{"gid", user().gid}, {"bet", bar().totalbet()}, {"macNO", 4},
                    {"spinResult", scene().data().spinCallBack_json["spinResult"]}};
  takeWin();
  scene().round().onReplay(record, {});
  // The replay is left in the middle of the breaking lock, the moment at which the most is on
  // screen.
  await([&] { return shown("broken"); });
  bar().clickReplayEntry();
  scene().round().onReplay(record, {});
  EXPECT_FALSE(shown("unLock"));
  // The machine must be back at its normal size even though the animation never finished.
  EXPECT_EQ(shown("machine")->scale().x, 1);
  awaitFreeSpin(0);
  awaitFreeSpin(1);
  // The second replay counts from the start again, not from the numbers at which the first was
  // left.
  EXPECT_THAT(locks(), ElementsAre("17", "10", "4"));
}

}  // namespace
