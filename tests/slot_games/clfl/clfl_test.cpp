// What CLFL brings beside the plain rounds: gables, column reels, suspense, added free games and music.
#include "practice/slots/games/clfl/clfl.h"

#include "engine/sound/sound_source.h"
#include "engine/time/random.h"
#include "practice/files.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_sounds.h"
#include "tests/support/machine_test.h"

using practice::GableRules;
using testing::ElementsAre;

namespace {

// The service's rules are tested alone, against the client's reading of their plates, and through
// the scene frame by frame. Plates have three rows and five reels; the client counts cells row by
// row, while the service stores columns. Wins by ways are counted per line bet, so they are
// divided by the number of lines to compare them with whole bets. The scene tests share one
// machine per test and bring each round to its end before ordering another.
constexpr int wild = 20, lines = 25, levels = 5;

GableRules rules() {
  return GableRules(JSON::Parse(*practice::readFileBelow(sourceFolder() / "content/1024", "game.json")));
}

TEST(CLFLService, ReturnsMostOfTheBetsAtEachLevel) {
  constexpr int spins = 400000;  // single rounds pay many hundred bets
  const GableRules game = rules();
  for (int level = 0; level < levels; ++level) {
    // A fixed seed for each level makes the result the same on every run.
    Random random;
    random.seed(1);
    double won = 0;
    for (int spin = 0; spin < spins; ++spin) {
      // A round is the paid plate and any free games after it. A way win of 75 is 3 bets at 25
      // lines, while scatterWin already counts in bets; the factor 1.0 keeps the fraction.
      for (const auto& plate : game.drawRound(level, random)) won += 1.0 * plate.wayWin() / lines + plate.scatterWin;
    }
    EXPECT_THAT(won / spins, testing::AllOf(testing::Ge(0.90), testing::Le(0.98))) << level;
  }
}

class CLFLTest : public MachineTest {
protected:
  CLFLTest() { sitDown("1024"); }

  const Reel& reel(int number) const { return *shown("reel_" + std::to_string(number))->get<Reel>(); }
  // An empty string stands for silence, so one comparison checks both the clip and whether it
  // plays.
  std::string music() const {
    const SoundSource& player = *shown("musicPlayer")->get<SoundSource>();
    return player.isPlaying() ? player.clip()->name : "";
  }

  void expectSame(const SlotData& shown, const GableRules::Plate& drawn) const {
    // Cell 7 on the client is column 2, row 1 at the service.
    for (int cell = 0; cell < 15; ++cell) ASSERT_EQ(shown.reels[cell], drawn.columns[cell % 5][cell / 5]);
    ASSERT_EQ(shown.prize_list.size(), drawn.prizes.size() + (drawn.scatterWin > 0));
    // A scatter win adds one prize at the front of the client's list. The comparison serves as 0
    // or 1 here, so exactly that prize is skipped.
    for (const SlotData::Prize& prize : std::span(shown.prize_list).subspan(drawn.scatterWin > 0)) {
      std::array<int, 5> cells{};
      // Counts the winning cells on each reel; a negative pos is a cell outside the prize.
      for (int cell = 0; cell < 15; ++cell) cells[cell % 5] += prize.pos[cell] >= 0;
      int ways = 1;
      for (int number = 0; number < 5; ++number) {
        // Ways are the product over the reels that the prize spans: 2, 1 and 2 cells make 4 ways.
        // Reels beyond its count must not have a winning cell.
        if (number < prize.count) ways *= cells[number];
        else ASSERT_EQ(cells[number], 0);
      }
      ASSERT_EQ(ways, prize.ways);
      const double pay = scene().settings().paytable.at(prize.item)[prize.count - 1];
      // Each wild reel triples the win, so two of them multiply it by 9.
      ASSERT_EQ(prize.base_win, pay * ways * std::pow(3, prize.wildReels));
    }
  }
};

TEST_F(CLFLTest, ClientAndServiceAgreeOnPlatesAndWinningCellsAtEachLevel) {
  const GableRules game = rules();
  Random random;
  random.seed(2);
  SpinParser& data = scene().data();
  for (int level = 0; level < levels; ++level) {
    // The paytable read in the comparison has to be that of the level at which the round was
    // drawn.
    bar().SetBet(level);
    for (int round = 0; round < 400; ++round) {
      const auto plates = game.drawRound(level, random);
      const JSON result = practice::CLFL::resultOf(plates, {.lines = lines, .random = random});
      SCOPED_TRACE(result.ToString());
      data.spinCallBack(JSON{{"spinResult", result}}, [&] { data.InitMainData(1, result, {}); });
      for (int place = 0; place < std::ssize(plates); ++place) {
        // Plate 0 is the paid spin, already current after InitMainData; plate 1 is free game 0.
        if (place > 0) data.InitFreeGameData(place - 1);
        // An ASSERT inside the helper leaves only the helper, so this wrapper is what ends the
        // test at the first mismatch.
        ASSERT_NO_FATAL_FAILURE(expectSame(scene().spin().slotdata, plates[place]));
      }
      // After the last plate no free game may be left, and the running win must have reached the
      // total.
      ASSERT_EQ(scene().spin().now_times, scene().spin().total_times);
      ASSERT_EQ(scene().spin().slotdata.addWin, scene().spin().slotdata.totalWin);
    }
  }
}

// All that a reel holds, from two rows above its window to one below.
struct Look {
  explicit Look(const Reel& reel) : offset(reel.offset()) {
    for (int row = -2; row <= 3; ++row) symbols.push_back(reel.symbolAt(row));
  }
  // Whether it can have come from that one by moving no more than so many rows.
  bool follows(const Look& before, double rows) const {
    // Tries each number of whole rows by which the symbols may have shifted. Going from offset 0.9
    // to 0.1 with one wrap is a move of 1 + 0.1 - 0.9 = 0.2 rows. With six wraps nothing is left
    // to compare, so after a long frame only the distance decides.
    for (int wraps = 0; wraps <= std::ssize(symbols); ++wraps) {
      const bool fits = std::equal(symbols.begin() + wraps, symbols.end(), before.symbols.begin());
      if (fits && std::abs(wraps + offset - before.offset) <= rows + 1e-6) return true;
    }
    return false;
  }
  std::vector<int> symbols;
  double offset;
};

TEST_F(CLFLTest, NoSymbolJumpsAndNoWildPassesUnderAShutGable) {
  // Builds a reply without wins in which the last number is the same for all five reels.
  const auto stopsAt = [](int stop) {
    const std::vector<std::vector<int>> strips{{0, 0, stop}, {1, 54, stop}, {2, 9, stop}, {3, 1, stop}, {4, 7, stop}};
    return JSON{{"spinResult", JSON{{"plate", JSON{{"strips", strips}}}, {"totalWin", std::vector{0, 0}}}}};
  };
  const std::vector<JSON::Value> outcomes{stopsAt(0), stopsAt(54), stopsAt(-1), "suspense", "wildsShut", "hook0"};
  for (const JSON::Value& outcome : outcomes) {
    // One frame of the round lasts a quarter of a second instead of a sixtieth, at a different
    // moment in each run, to catch jumps when the game stutters.
    for (const int longFrame : {0, 31, 50, 130}) {
      SCOPED_TRACE(testing::Message() << outcome.ToString() << ", long frame " << longFrame);
      practice.order(JSON{{"do", "next"}, {"gameID", "1024"}, {"outcome", outcome}});
      bar().ClickSpin();
      for (int frame = 0; bar().state() != BarState::IDLE && bar().state() != BarState::GAME_END; ++frame) {
        // Stops a round that would never end; 1000 frames are more than 16 seconds.
        ASSERT_LT(frame, 1000);
        std::vector<Look> before;
        for (int number = 0; number < 5; ++number) before.emplace_back(reel(number));
        const double seconds = frame == longFrame ? 0.25 : 1.0 / 60;
        engine.frame(seconds);
        for (int number = 0; number < 5; ++number) {
          const Look now(reel(number));
          // The limit is the distance at full roll speed in this frame, so slower reels and
          // standing ones pass too.
          ASSERT_TRUE(now.follows(before[number], scene().settings().roll.speed * seconds)) << frame;
          // Only the middle reel may hold wilds, and this covers the rows outside the window as
          // well.
          ASSERT_TRUE(number == 2 || std::ranges::count(now.symbols, wild) == 0) << frame;
        }
      }
      // A round that ends with a win has to be collected before the next spin can start.
      if (bar().state() == BarState::GAME_END) takeWin();
    }
  }
}

TEST_F(CLFLTest, SuspenseHoldsEachLaterReelInTurnAndAStopEndsItWithOneSound) {
  int ends = 0;
  std::vector<std::string> heard;
  scene().sounds().begins.add([&](const std::string& sound) { heard.push_back(sound); });
  scene().round().reports.add([&](const RoundReport& report) { ends += report.state == BarState::AFTER_ROLL; });
  spin("suspense");
  awaitBar(BarState::CAN_SKIP_ROLL);
  await([&] { return reel(1).isAtRest(); });
  pass(0.9);
  EXPECT_FALSE(reel(2).isAtRest());
  // Reel 2 is the one in suspense and slows down, while reel 3 still waits for its turn.
  EXPECT_LT(reel(2).speed(), reel(3).speed());
  await([&] { return reel(2).isAtRest(); });

  bar().ClickStop();
  await([&] { return bar().state() == BarState::IDLE; }, 0.6);
  // Gives late sounds and a second end of the roll time to show up before the lists are checked.
  pass(3);
  // Reel 2 lands by itself with reel_stop and hands the suspense on; the stop then lands the last
  // two reels with a single all_stop.
  EXPECT_THAT(heard, ElementsAre("spin_0", "scatter_1", "scatter_2", "suspense", "reel_stop", "suspense", "all_stop"));
  EXPECT_EQ(ends, 1);
}

TEST_F(CLFLTest, AfterFreeGamesTheirPlateIsBackWithItsDropsAndTheNextOnesHaveTheirMusic) {
  // The second turn starts from a scene that has already been through free games, which is where
  // leftover music or counts would show.
  for (int turn = 0; turn < 2; ++turn) {
    EXPECT_EQ(music(), "base_music");
    spin("addedWithoutPrize");
    awaitFreeSpin(0);
    awaitFreeSpin(1);
    EXPECT_EQ(music(), "free_music");
    EXPECT_EQ(label("maxCount_lab"), "1");
    awaitFreeSpin(2);
    EXPECT_EQ(label("maxCount_lab"), "2");
    takeWin();
    std::vector<int> drops;
    for (int cell = 0; cell < 15; ++cell) {
      if (shown("drop_" + std::to_string(cell))) drops.push_back(cell);
    }
    // These are reels 1 and 2 in the top row and reel 0 in the row below.
    EXPECT_THAT(drops, ElementsAre(1, 2, 5));
  }
}

TEST_F(CLFLTest, TheMusicGoesOnAfterScattersWithoutFreeGames) {
  JSON outcome = nullptr;
  practice.with([&](practice::World& world) { outcome = world.replies.document("spins/1024", "free"); });
  // The scatters stay in the reply but no longer bring a free game.
  outcome["spinResult"]["free"]["times"] = 0;
  practice.order(JSON{{"do", "next"}, {"gameID", "1024"}, {"outcome", outcome}});
  bar().ClickSpin();
  awaitBar(BarState::AFTER_ROLL);
  EXPECT_EQ(music(), "");
  awaitBar(BarState::GAME_END);
  EXPECT_EQ(music(), "base_music");
}

TEST_F(CLFLTest, PrizesComeByWinEachWithItsEquationAndEveryWildHasItsDrop) {
  const auto equations = [&](const char* sample, std::size_t count) {
    std::vector<std::string> told;
    spin(sample);
    awaitBar(BarState::CAN_SKIP_ANI);
    await([&] {
      // Records a text only when it differs from the last one, since each equation stays on the
      // label for many frames.
      if (told.empty() || told.back() != label("equation_lab")) told.push_back(label("equation_lab"));
      return told.size() == count;
    });
    takeWin();
    return told;
  };
  // Reels, sign, win of one way, ways, what the wilds multiply it by, win.
  const auto withWilds = [&](auto... parts) { return scene().gameTexts().format("line_msg01", parts...); };
  // The wins fall from 75 to 60 to 30, each being one way's win times ways times 3, as in 25 * 1 *
  // 3.
  EXPECT_THAT(equations("ways", 3), ElementsAre(withWilds(4, "pay_05", 25, 1, 3, 75),
                                                withWilds(3, "pay_03", 20, 1, 3, 60),
                                                withWilds(3, "pay_06", 10, 1, 3, 30)));
  // At the next bet level pay_05 on four reels pays 50 instead of 25, and two ways with one wild
  // reel make 50 * 2 * 3 = 300.
  bar().SetBet(1);
  EXPECT_THAT(equations("twoWildReels", 1), ElementsAre(withWilds(4, "pay_09", 30, 1, 9, 270)));
  EXPECT_THAT(equations("wildsOpen", 1), ElementsAre(withWilds(4, "pay_05", 50, 2, 3, 300)));
  // Cells 3 and 8 are the two upper rows of reel 3.
  EXPECT_TRUE(shown("drop_3") && shown("drop_8"));
}

TEST_F(CLFLTest, AnUnknownStripTakesTheErrorRoad) {
  int errors = 0;
  global().QOR->error_callback = [&] { ++errors; };
  spin("unknownStrip");
  await([&] { return errors == 1; });
  EXPECT_TRUE(reel(0).isAtRest());
}

}  // namespace
