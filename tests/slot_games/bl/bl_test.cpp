// What BL brings beside the plain rounds: two kinds of suspense, the lucky wheel and the change of faces.
#include "engine/sound/sound_source.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "tests/support/drawn_rounds_test.h"

using testing::ElementsAre;

namespace {

class BLTest : public DrawnRoundsTest {
protected:
  BLTest() { sitDown("1001"); }

  void spinOn(const JSON& outcome) {
    practice.order(JSON{{"do", "next"}, {"gameID", "1001"}, {"outcome", outcome}});
    bar().ClickSpin();
  }
  // Names the clip that can be heard. Music that is stopped or turned down to half or less counts
  // as none, so a test can tell lowered music from the normal level.
  std::string music() const {
    const SoundSource& player = *shown("musicPlayer")->get<SoundSource>();
    return player.isPlaying() && player.volume() > 0.5 ? player.clip()->name : "";
  }
  // The pointer is at the top of the wheel, so the value is the label that stands highest in the
  // world once the wheel has turned. Hidden segments don't count, and at least one must be shown.
  std::string valueUnderPointer() const {
    const Label* highest = nullptr;
    for (const auto& segment : shown("round_obj")->children()) {
      const Label* label = segment->getInDescendants<Label>();
      const auto height = [](const Label* one) { return one->node().worldPosition().y; };
      if (segment->isShown() && (!highest || height(label) > height(highest))) highest = label;
    }
    return highest->text();
  }
};

TEST_F(BLTest, ClientAndServiceAgreeOnWaysAlsoAfterAChangeOfFaces) {
  int changes = 0, wheels = 0;
  forDrawnSpins(600, [&] {
    expectWaysOnTheirCells(scene().spin().slotdata);
    wheels += scene().spin().slotdata.bonusWin > 0;
    if (!scene().spin().changed) return;
    // This replaces the ways in slotdata by those after the change, so the ways before it had to
    // be checked first. Afterwards one prize is left, and each cell of it holds either -1 or the
    // symbol that lies there.
    scene().data().InitChangedData();
    const SlotData& plate = scene().spin().slotdata;
    ASSERT_EQ(plate.prize_list.size(), 1);
    expectWaysOnTheirCells(plate);
    for (int cell = 0; cell < 20; ++cell) {
      EXPECT_THAT(plate.prize_list[0].pos[cell], testing::AnyOf(-1, plate.reels[cell]));
    }
    ++changes;
  });
  // Without these two counts the test would also pass if no drawn spin had a change of faces or a
  // wheel.
  EXPECT_GT(changes, 0);
  EXPECT_GT(wheels, 0);
}

// The damage is done in the second free game, so a reply must be checked to its end before
// anything is played. An unknown symbol alone is no fault and must be accepted.
TEST_F(BLTest, BrokenRepliesTakeTheErrorRoad) {
  const std::function<void(const JSON& plate, const JSON& mask)> faults[] = {
      [](const JSON& plate, const JSON&) { plate["strips"][2][0] = 99; },
      [](const JSON& plate, const JSON&) { plate.Set("strips", JSON(0)); },
      [](const JSON&, const JSON& mask) { mask.Set("reels", JSON(0)); },
  };
  const JSON unknown = sample("free");
  unknown["spinResult"]["free"]["results"][1]["prizes"]["mask"].json().Set("id", 17);
  EXPECT_FALSE(takesErrorRoad(unknown)) << "a symbol without a picture";
  for (const auto& spoil : faults) {
    // Each fault gets a fresh sample because it changes the outcome in place.
    const JSON outcome = sample("free");
    const JSON::Value& result = outcome["spinResult"]["free"]["results"][1];
    spoil(result["plate"].json(), result["prizes"]["mask"].json());
    EXPECT_TRUE(takesErrorRoad(outcome)) << outcome.ToString();
  }
}

// An empty plate leaves the choice of symbols to the client, so it is asked for fifty times.
// Scatter and bonus symbols are numbered from 20.
TEST_F(BLTest, AMachineThatNobodyHasPlayedShowsNeitherScatterNorBonus) {
  for (int machine = 0; machine < 50; ++machine) {
    scene().plate().show({});
    EXPECT_THAT(scene().plate().symbols(), testing::Each(testing::Lt(20)));
  }
}

TEST_F(BLTest, TwoScattersHoldTheThirdReelAndTwoBonusSymbolsTheLast) {
  std::vector<std::string> heard;
  scene().sounds().begins.add([&](const std::string& sound) { heard.push_back(sound); });
  spin("suspense");
  // The fourth sound is the first suspense, the moment at which the music has to be silent.
  await([&] { return heard.size() == 4; });
  EXPECT_EQ(music(), "");
  awaitBar(BarState::IDLE);
  EXPECT_THAT(heard, ElementsAre("spin_0", "scatter_1", "scatter_2", "suspense", "bonus_1", "bonus_2", "suspense",
                                 "last_stop"));
  EXPECT_EQ(music(), "base_music");

  // When the player stops the reels, there is no counting up and no suspense: bonus_3 is heard
  // without bonus_1 and bonus_2.
  heard.clear();
  spin("bonus");
  awaitBar(BarState::CAN_SKIP_ROLL);
  bar().ClickStop();
  awaitBar(BarState::AFTER_ROLL);
  EXPECT_THAT(heard, ElementsAre("spin_0", "bonus_3", "scatter_ring"));
}

TEST_F(BLTest, TheWheelStopsOnTheServersValueAlsoOnOneThatItLacks) {
  for (const int value : {200, 5, 7}) {
    const JSON outcome = sample("bonus");
    // The wheel's win and the total change together, as otherwise the credit shown at the end
    // would not match the ledger.
    outcome["spinResult"]["bonus"]["win"][1] = value;
    outcome["spinResult"]["totalWin"][1] = value;
    spinOn(outcome);
    await([&] { return shown("LuckyRoundScorePlane_obj") != nullptr; });
    EXPECT_EQ(valueUnderPointer(), std::to_string(value));
    takeWin();
    EXPECT_EQ(music(), "base_music");
    expectLedgerShown();
  }
}

// Each count starts where the last one ended: 100 from the ways, then 25, 50 and 1,440 more, up to
// 1,615. The performer must stay away for the first three and appear before the fourth.
TEST_F(BLTest, AChangeOfFacesCountsOnFromTheWaysAndOnlyALargeOneBringsThePerformer) {
  std::vector<std::pair<double, double>> counts;
  scene().round().reports.add([&](const RoundReport& report) {
    if (report.state == BarState::START_ANI) counts.emplace_back(report.baseWin, report.totalWin);
  });
  spin("free");
  await([&] {
    EXPECT_FALSE(shown("people"));
    return counts.size() == 3;
  });
  await([&] { return shown("people") != nullptr; });
  await([&] { return counts.size() == 4; });
  EXPECT_EQ(std::ranges::count(scene().plate().symbols(), 0), 8);
  using testing::Pair;
  EXPECT_THAT(counts, ElementsAre(Pair(0, 100), Pair(100, 125), Pair(125, 175), Pair(175, 1615)));
}

TEST_F(BLTest, AWholePlateIsLitBeforeTheWaysAndPaidWithThem) {
  // The second name refers to the same data as the outcome, so what is set through it is also in
  // the reply that is ordered.
  const JSON outcome = sample("ways"), result = outcome["spinResult"].json();
  result["prizes"].json().Add("allplate", JSON{{"win", JSON::Parse({0, 3})}, {"id", 4}});
  result["totalWin"][1] = 3;
  std::vector<int> lit;
  scene().highlights().lit.add([&](const SlotData::Prize& prize) { lit.push_back(prize.type); });
  spinOn(outcome);
  takeWin();
  // More than one prize must be lit, or the order of the whole plate before the ways would not be
  // tested.
  ASSERT_GT(lit.size(), 1);
  EXPECT_EQ(lit.front(), allPlatePrize);
  EXPECT_EQ(std::ranges::count(lit, allPlatePrize), 1);
  EXPECT_EQ(scene().spin().slotdata.addWin, scene().spin().slotdata.totalWin);
  expectLedgerShown();
}

TEST_F(BLTest, AWinOfASymbolWithoutAPictureIsLitToo) {
  constexpr int unknown = 15;
  const JSON outcome = sample("ways"), result = outcome["spinResult"].json();
  for (const auto& reel : result["plate"]["reels"]) {
    for (auto& cell : reel.value) {
      // The symbol is exchanged on the plate and in the prize alike, so that the way still lies on
      // cells that hold its symbol.
      if (cell.value.i() == 10) cell.value = unknown;
    }
  }
  result["prizes"]["xWay"]["prizes"][2][0] = unknown;
  std::vector<int> lit;
  scene().highlights().lit.add([&](const SlotData::Prize& prize) { lit.push_back(prize.item); });
  spinOn(outcome);
  takeWin();
  EXPECT_THAT(lit, testing::Contains(unknown));
}

// Leaves the replay while each of the three parts is on show. The replay that follows has to start
// without them and with the base music, and the pause gives anything still running time to disturb
// the idle bar.
TEST_F(BLTest, AReplayThatIsLeftInAFeatureLeavesACleanMachine) {
  for (const auto& [name, part] : {std::pair{"bonus", "winShine"}, {"free", "fan"}, {"free", "people"}}) {
    replay(name);
    await([&, part = part] { return shown(part) != nullptr; });
    bar().clickReplayEntry();
    replay("loss");
    for (const char* left : {"luckyRoundParent", "fan", "people", "free_look"}) EXPECT_FALSE(shown(left)) << left;
    EXPECT_EQ(music(), "base_music");
    pass(3);
    EXPECT_EQ(bar().state(), BarState::IDLE);
  }
}

}  // namespace
