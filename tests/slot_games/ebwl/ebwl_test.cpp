// What EBWL brings beside the plain rounds: marks, falling tiles, the count of each run, and the pay table.
#include "practice/slots/games/ebwl/ebwl.h"

#include "engine/time/random.h"
#include "practice/files.h"
#include "slot/jackpots/jp_black.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_lobby_ui.h"
#include "slot_games/ebwl/pay_board.h"
#include "tests/support/machine_test.h"

using testing::ElementsAre;

namespace {

JSON settings() { return JSON::Parse(*practice::readFileBelow(sourceFolder() / "content/1018", "game.json")); }

// Each pair is an item and its mark, with letters going on after 9, so "a3" gives item 10 the mark
// 3. In "241" the pair "24" sets item 2 to 4 and the lone "1" is dropped. "00" clears item 0. In
// "g31x-212" the pairs "g3", "1x" and "-2" are passed over and "12" still counts, so one bad pair
// does not end the reading.
TEST(EBWLMarks, PairsAreSetOverTheMarksThatStand) {
  const std::pair<const char*, ebwl::Marks> cases[] = {
      {"", {7}},
      {"2", {7}},
      {"241", {7, 0, 4}},
      {"2415", {7, 5, 4}},
      {"00", {}},
      {"a3", {7, 0, 0, 0, 0, 0, 0, 0, 0, 0, 3}},
      {"g31x-212", {7, 2}},
  };
  for (const auto& [pairs, marks] : cases) EXPECT_EQ(ebwl::withMarks({7}, pairs), marks) << pairs;
}

// From 1,000 on, the abbreviated items keep all their digits: 1234.5 becomes "1.2345 k" although
// "N2" asks for two decimals. Below 1,000 the format applies as usual, so 999.5 becomes "999.50".
TEST(EBWLPays, AllButTheFirstItemCountInThousands) {
  EXPECT_EQ(payText(0, 5000, "N0"), "5,000");
  EXPECT_EQ(payText(1, 1000, "N0"), "1 k");
  EXPECT_EQ(payText(1, 1234.5, "N2"), "1.2345 k");
  EXPECT_EQ(payText(2, 999.5, "N2"), "999.50");
}

// The client's tiles fall by a rule of its own, and each must be the one that the service has put in that place.
TEST(EBWLRuns, ClientAndServiceAgreeOnFallsMarksAndWins) {
  const JSON file = settings();
  // The service draws from the same file that the paytable below is read from, so both sides are
  // compared on the same numbers.
  const practice::TileRules rules(file);
  std::vector<std::vector<int>> routes;
  for (const auto& line : file["own"]["line_route_str"]) routes.push_back(parseRoute(line.value.str()));
  Random random;
  // The fixed seed makes the 400 rounds the same in each run, so a failure can be repeated.
  random.seed(1);
  int falls = 0;
  for (int turn = 0; turn < 400; ++turn) {
    const auto round = rules.drawRound(random);
    // The last argument is the bet factor 2, which comes back in the sum of the listed prizes
    // below.
    const auto spin = ebwl::readSpin(practice::EBWL::resultOf(round), routes, 2);
    // This must stop the test, since the loop below indexes both lists of runs by the same place.
    ASSERT_TRUE(spin && spin->runs.size() == round.runs.size());
    // The last run is left out because no plate follows it to compare the fallen tiles with.
    for (std::size_t place = 0; place + 1 < round.runs.size(); ++place) {
      const ebwl::Run& run = spin->runs[place];
      // A run is paid with the marks that stood before it: those of the spin for the first run,
      // and for a later one those that the run before it left.
      const ebwl::Marks& marks = place == 0 ? spin->plus : spin->runs[place - 1].addPosAry;
      double listed = 0;
      for (const auto& prize : round.runs[place].prizes) {
        // A mark of 0 means that the item has none, and it then pays once. An item of pay 5 with
        // mark 4 would give 2 × 5 × 4 = 40.
        listed += 2 * file["own"]["paytable"][prize.item].d() * std::max(marks[prize.item], 1);
      }
      ASSERT_EQ(run.mainWin, listed);
      // For each cell this names the cell that its tile falls from, or -1 where a new tile must
      // come in. As many new tiles come in as showPos took away.
      const auto sources = ebwl::sourcesAfter(run.showPos);
      ASSERT_EQ(std::ranges::count(sources, -1), static_cast<int>(run.showPos.count()));
      for (int cell = 0; cell < ebwl::cells; ++cell) {
        if (sources[cell] < 0) continue;
        ASSERT_EQ(spin->runs[place + 1].reels[cell], run.reels[sources[cell]]);
        // A tile that stays in its place is compared too, but it does not count as a fall.
        falls += sources[cell] != cell;
      }
    }
  }
  // Without this the test could pass on rounds in which no tile ever moved.
  EXPECT_GT(falls, 100);
}

// An empty list of runs and a plate of three cells instead of nine are among the refused replies.
// A prize that the client cannot place is no reason to refuse.
TEST(EBWLRuns, BrokenPlatesAreRefusedAndUnknownPrizesOnlyPaid) {
  const auto read = [](const std::string& runs) {
    return ebwl::readSpin(JSON::Parse(R"({"runs": )" + runs + "}"), {{0, 1, 2}}, 2);
  };
  for (const char* runs : {"[]", "[[[1,2,3],[]]]", "[[[1,1,1,2,3,4,5,6,7],[]], [[1,1,1,2,3,4,5,6,11],[]]]"}) {
    EXPECT_FALSE(read(runs)) << runs;
  }
  // Both prizes count towards the win, (5 + 7) × 2 = 24, yet neither lights a cell or a row of the
  // pay board.
  const ebwl::Run run = read("[[[1,1,1,2,3,4,5,6,7],[[1,1,5],[0,16,7]]]]")->runs.front();
  EXPECT_EQ(run.mainWin, 24);
  EXPECT_TRUE(run.showPos.none() && run.payOutObj.none());
}

class EBWLTest : public MachineTest {
protected:
  EBWLTest() { sitDown("1018"); }

  // As in "9×4 12×2".
  std::string marks() const {
    // Items are visited in rising order and hidden marks are skipped, so the text can be compared
    // as a whole. The label itself brings the "×".
    std::string all;
    for (int item = 0; item <= 12; ++item) {
      const Node& mark = *shown("item_" + std::to_string(item))->find("mark");
      if (!mark.isShown()) continue;
      all += (all.empty() ? "" : " ") + std::to_string(item) + mark.getInDescendants<Label>()->text();
    }
    return all;
  }
};

TEST_F(EBWLTest, EachRunIsCountedFromTheLastAndItsMarksAppearAfterItsShow) {
  std::vector<std::string> counts, heard;
  scene().round().reports.add([&](const RoundReport& report) {
    // A round reports START_ANI once for each winning run. The marks are read within the report,
    // so they are those on the screen before that run's show.
    if (report.state != BarState::START_ANI) return;
    counts.push_back(formatText("{0} to {1} with {2}", report.baseWin, report.totalWin, marks()));
  });
  scene().sounds().begins.add([&](const std::string& sound) { heard.push_back(sound); });
  spin("chain");
  takeWin();
  // The wins of the runs are 20, 14 and 80, and each count starts where the last one ended. Item 9
  // begins at ×2 and its new mark is seen one report later.
  EXPECT_THAT(counts, ElementsAre("0 to 20 with 9×2", "20 to 34 with 9×4 12×2", "34 to 114 with 9×4 10×2 12×4"));
  // DOWNX9 is heard for the first plate and again after each of the three splits, which makes four
  // times.
  EXPECT_THAT(heard, ElementsAre("UNSPLIT", "DOWNX9", "SPLIT_0", "COMBO_1", "DOWNX9", "SPLIT_1", "COMBO_2", "DOWNX9",
                                 "SPLIT_2", "COMBO_3", "DOWNX9"));
  EXPECT_EQ(marks(), "9×8 10×2 12×4");
  EXPECT_FALSE(shown("markFlash"));

  // The marks of the last round stand until the next one rolls, and then give way to those of the
  // new spin.
  spin("loss");
  awaitBar(BarState::START_ROLL);
  EXPECT_EQ(marks(), "1×2");
}

TEST_F(EBWLTest, AMachineKeepsItsMarksAndItsPlateForTheNextEntry) {
  spin("chain");
  takeWin();
  // The number and the plate are copied now, because the scene that holds them is gone before they
  // are compared.
  const int machine = bar().mac_no;
  const std::vector<int> plate = scene().plate().symbols();
  scene().ExitMac([this](int, const JSON&) { scene().MR2ML(); });
  await([&] { return !scene().MacRoom_obj->isShown(); });
  SceneLoader::Load("1018", JSON{{"gameID", "1018"}, {"isAuto", true}, {"macNO", machine}});
  // The new scene has the same name as the old one, so the test first waits until the old node is
  // destroyed. Otherwise awaitScene could be content with the scene that is about to go.
  await([old = Ref<Node>(scene().node())] { return !old; });
  awaitScene("1018");
  awaitBar(BarState::IDLE);
  EXPECT_EQ(marks(), "9×8 10×2 12×4");
  EXPECT_EQ(scene().plate().symbols(), plate);
}

TEST_F(EBWLTest, AReplayBeginsWithTheMarksBeforeItAndCanBeLeftWhileTilesTurn) {
  JSON result = nullptr;
  practice.with([&](practice::World& world) { result = world.replies.document("spins/1018", "chain"); });
  // The marks before the round are item 0 at ×3 and, with "b" for 11, item 11 at ×5.
  result["spinResult"].json().Set("plusBef", "03b5");
  const JSON record{{"macNO", 3}, {"bet", 40}, {"spinResult", result["spinResult"]}};
  scene().MacLobby_obj->get<MacLobbyUI>()->macInfoUI().onReplay(record, [](bool) {});
  EXPECT_EQ(marks(), "0×3 11×5");
  EXPECT_EQ(shown("item_12")->find("winLabel")->get<Label>()->text(), "15");
  await([&] { return shown("jade") != nullptr; });
  bar().clickReplayExit();
  scene().ML2MR(bar().mac_no, false, nullptr);
  // Anything of the replay that still ran would show itself within these seconds.
  pass(3);
  for (const char* part : {"jade", "runLabels", "burst", "markFlash", "flash"}) EXPECT_FALSE(shown(part)) << part;
  // A tile that is left in the middle of its turn must get its full width back.
  EXPECT_EQ(shown("tile_0")->find("face")->scale().x, 1);
  EXPECT_EQ(bar().state(), BarState::IDLE);
}

// Without its loop, music that went on from its pause would be over by the end.
TEST_F(EBWLTest, TheMusicBeginsAnewAfterAJackpot) {
  SoundSource& music = *shown("musicPlayer")->get<SoundSource>();
  music.setLoops(false);
  scene().sounds().playBaseMusic();
  // Twice 0.6 is 1.2 lengths of the clip. Music that resumed would have run out by the second
  // wait, while music that began anew is only at 0.6.
  const double overHalf = 0.6 * music.clip()->seconds;
  pass(overHalf);
  spin("jackpotAlone");
  awaitBar(BarState::GAME_END);
  // The jackpot holds the music back until its exit, which is called by hand in the next step.
  EXPECT_FALSE(music.isPlaying());
  scene().jackpotGame().OnJpExit();
  pass(overHalf);
  EXPECT_TRUE(music.isPlaying());
}

// The reply has its wins but no run, and readSpin refuses an empty list.
TEST_F(EBWLTest, ABrokenReplyTakesTheErrorRoad) {
  expectSpinRefused(R"({"runs": [], "totalWin": [0, 0]})");
}

}  // namespace
