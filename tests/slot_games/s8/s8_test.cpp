// What S8 brings beside the plain rounds: four results in one reply, plates that listen, and whole plates.
#include "engine/time/random.h"
#include "practice/files.h"
#include "practice/slots/games/s8/sevens_rules.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/s8/cabinet.h"
#include "slot_games/s8/roll_controller.h"
#include "slot_games/s8/scene.h"
#include "tests/support/drawn_rounds_test.h"

using testing::ElementsAre;

namespace {

// Reads replies without any scene. Routes, settings and the practice rules come from one content
// file, so a difference found by a test lies in the code and not in the tables.
class S8Replies : public testing::Test {
protected:
  // Gives nothing back when the reply is refused, so callers test the result before they use it.
  std::optional<s8::Spin> read(const JSON& result) const {
    s8::Routes routes;
    for (const auto& line : file["own"]["line_route_str"]) routes.push_back(parseRoute(line.value.str()));
    return s8::readSpin(result, game, routes, stake);
  }

  const Stake stake{2, 32};
  const JSON file = JSON::Parse(*practice::readFileBelow(sourceFolder() / "content/1019", "game.json"));
  std::vector<std::string> mistakes;
  // Members are initialised in the order of their declaration. This one is read from file and
  // writes to mistakes, so it has to stay below both.
  const GameSettings game = GameSettings::read(file, 32, mistakes);
};

TEST_F(S8Replies, ClientAndServiceAgreeOnPlatesMarksAndAmounts) {
  // Set before the rules are built, since they get the file in their constructor.
  file["own"]["hot"].json().Set("oneIn", 3);
  const practice::SevensRules rules(file);
  Random random;
  // A fixed seed keeps the counts at the end of the test the same from run to run.
  random.seed(1);
  int wholePlates = 0, sevens = 0;
  for (int turn = 0; turn < 300; ++turn) {
    const auto plates = rules.drawPlates(random);
    const JSON result = rules.resultOf(plates);
    const auto spin = read(result);
    ASSERT_TRUE(spin);
    // Adds up what the player is shown: the win for sevens once, then the win of each plate. The
    // sum has to equal both the total of the service and the total of the client.
    double shown = spin->any7Win;
    for (int place = 0; place < s8::plates; ++place) {
      const s8::PlateResult& plate = spin->current_data[place];
      ASSERT_THAT(plate.reels, testing::ElementsAreArray(plates[place]));
      s8::Marks marks;
      for (const auto& line : file["own"]["line_route_str"]) {
        const std::vector<int> route = parseRoute(line.value.str());
        // Symbols 0 and 1 count as one kind, so a route over 0, 1, 0 pays like three equal
        // symbols.
        const auto kindAt = [&](int cell) { return std::max(plate.reels[cell], 1); };
        const bool pays = std::ranges::count(route, kindAt(route[0]), kindAt) == s8::side;
        // Routes cross, so a cell that one of them has marked must stay marked when a later one
        // through it does not pay.
        for (const int cell : route) marks[cell] = marks[cell] || pays;
      }
      for (int cell = 0; cell < s8::cells; ++cell) {
        // Two prizes mark cells apart from the lines: haveD9 marks the whole plate, and haveAny7
        // marks the sevens wherever they lie.
        if (plate.haveD9 || (spin->haveAny7 && s8::isSeven(plate.reels[cell]))) marks.set(cell);
      }
      ASSERT_EQ(plate.showPos, marks);
      shown += plate.plateAddWin;
    }
    ASSERT_EQ(shown, readAmount(result["totalWin"], stake));
    ASSERT_EQ(spin->addWin, shown);
    wholePlates += spin->apCount();
    sevens += spin->haveAny7;
  }
  // Without these floors the loop could pass without having met the rare cases.
  EXPECT_GT(wholePlates, 20);
  EXPECT_GT(sevens, 5);
}

TEST_F(S8Replies, BrokenPlatesAreRefusedAndUnknownPrizesOnlyPaid) {
  // The last plate brings its own comma, so an empty text leaves three plates instead of a fourth
  // that is empty.
  const auto with = [&](const std::string& last, const std::string& prizes) {
    const std::string plate = "[[2,3,4],[5,6,7],[8,2,3]]";
    const std::string reels = joined(plate, ",", plate, ",", plate, last);
    return read(JSON::Parse(joined(R"({"plate": {"reels": [)", reels, "]}", prizes, "}")));
  };
  for (const char* last : {"", ",[[2,3,4],[5,6,7]]"}) EXPECT_FALSE(with(last, "")) << last;
  EXPECT_TRUE(with(",[[2,3,4],[5,6,7],[8,2,9]]", "")) << "a symbol without a picture is no reason to stop";

  // The amounts still count although no prize can be shown for them: (7 + 10) * 2 gives 34, where
  // 2 is the first number of the stake.
  const auto spin = with(",[[2,3,4],[5,6,7],[8,2,3]]", R"(, "prizes": {"d9": {"win": [7], "flags": [0,0,0,0]},
      "line": {"win": [10,0], "prizes": [[4,0,2,3,5], [0,8,2,3,5]]}})");
  EXPECT_EQ(spin->addWin, 34);
  EXPECT_FALSE(spin->hasPrize());
}

TEST(S8Listening, EightOfTheFirstCellsKindListenAndTheOddCellStopsLast) {
  struct Case {
    std::vector<int> reels;
    bool listens;
    int last;
  };
  // One plate object reads these rows in turn, so their order matters. The third row has no odd
  // cell and keeps the 5 that the second row left. In the first row 0 and 1 are one kind again, so
  // all nine cells agree.
  const Case inTurn[] = {
      {{0, 1, 0, 1, 1, 0, 0, 1, 1}, true, 0},  {{4, 4, 4, 4, 4, 2, 4, 4, 4}, true, 5},
      {{3, 3, 3, 3, 3, 3, 3, 3, 3}, true, 5},  {{4, 4, 0, 4, 4, 4, 1, 4, 4}, false, 2},
      {{2, 4, 4, 4, 4, 4, 4, 4, 4}, false, 8},
  };
  s8::Listening plate;
  Random random;
  random.seed(1);
  for (const auto& [reels, listens, last] : inTurn) {
    plate.read(reels);
    EXPECT_EQ(plate.plateHaveListen, listens);
    EXPECT_EQ(plate.listenLastStopPos, last);
    const s8::StopOrder order = s8::drawStopOrder(plate, random);
    EXPECT_THAT(order, testing::UnorderedElementsAre(0, 1, 2, 3, 4, 5, 6, 7, 8));
    // The order is random, so only two things can be asked of it: that it holds the nine cells
    // once each, and that a listening plate ends on its odd cell.
    EXPECT_TRUE(!listens || order.back() == last);
  }
}

class S8Test : public DrawnRoundsTest {
protected:
  S8Test() { sitDown("1019"); }

  // For each plate, how many of its cells move.
  std::vector<int> rolling() const {
    std::vector<int> counts(s8::plates);
    const S8_RollController& plates = dynamic_cast<S8_SSManager&>(scene()).slotani();
    // One number runs through the cells of all plates: with nine cells to a plate, 14 is cell 5 of
    // plate 1.
    for (int place = 0; place < s8::plates * s8::cells; ++place) {
      counts[place / s8::cells] += !plates.cabinet(place / s8::cells).reel(place % s8::cells).isAtRest();
    }
    return counts;
  }
};

TEST_F(S8Test, AStopLandsThePlainPlatesWhileTheOneThatListensTakesItsSteps) {
  std::vector<std::string> heard;
  // Attached before the spin, so the count of nine below covers the whole round.
  scene().sounds().begins.add([&](const std::string& sound) { heard.push_back(sound); });
  spin("nearMiss");
  awaitBar(BarState::CAN_SKIP_ROLL);
  bar().ClickStop();
  pass(0.25);
  // A quarter of a second after the stop three plates have landed, while all nine cells of the
  // listening one still move.
  EXPECT_THAT(rolling(), ElementsAre(0, 9, 0, 0));
  await([&] { return rolling()[1] == 1; });
  // With a single cell left to stop, the frame has to stand on that cell.
  EXPECT_EQ(shown("waitFrame")->position(), shown("plate_1")->findDescendant("cell_5")->position());
  awaitBar(BarState::GAME_END);
  EXPECT_EQ(heard.size(), 9u);
  EXPECT_EQ(heard.back(), "Listen_Stop_8");
  EXPECT_FALSE(shown("waitFrame") || shown("mask"));
}

TEST_F(S8Test, SeveralWholePlatesShowThePictureOfTheirTypeWhichNoStopCutsShort) {
  const std::pair<int, std::string> cases[] = {{0, "apUITexture"}, {1, "several"}, {2, "all_four"}};
  for (const auto& [type, picture] : cases) {
    const JSON outcome = sample("twoWhole");
    outcome["spinResult"]["prizes"]["all"].json().Set("type", type);
    spinFor(outcome);
    std::set<std::string> seen;
    await([&] {
      // Pressed again at every look, so the picture has to outlast a stop at whatever moment it
      // comes. The set gathers each picture that was seen, which also shows that the other two did
      // not appear.
      bar().ClickStop();
      for (const auto& one : cases) {
        if (shown(one.second)) seen.insert(one.second);
      }
      return bar().state() == BarState::GAME_END;
    });
    EXPECT_THAT(seen, ElementsAre(picture));
    takeWin();
  }
}

TEST_F(S8Test, FastPlayDimsWhatHasNotWon) {
  next("lines");
  bar().ClickAuto();
  bar().autoUI->ClickTempo(2);
  bar().autoUI->ClickStart();
  awaitBar(BarState::CAN_SKIP_ANI);
  std::string dimmed;
  for (int cell = 0; cell < s8::cells; ++cell) {
    dimmed += shown("plate_2")->findDescendant("cell_" + std::to_string(cell))->find("mask")->isShown() ? 'x' : '.';
  }
  // A dot is a cell without a mask, so cells 0, 3, 4, 6 and 8 stay bright.
  EXPECT_EQ(dimmed, ".xx..x.x.");
  EXPECT_TRUE(shown("plate_2")->find("amount")->isShown());
}

TEST_F(S8Test, AReplayCanBeLeftWhileAPlateListensOrIsCelebrated) {
  for (const char* moment : {"waitFrame", "apUITexture"}) {
    replay("whole");
    await([&] { return shown(moment) != nullptr; });
    bar().clickReplayExit();
    scene().ML2MR(bar().mac_no, false, nullptr);
    // Leaves time for a step of the replay that is still waiting to show itself before the parts
    // are checked.
    pass(3);
    for (const char* part : {moment, "halo"}) EXPECT_FALSE(shown("plate_2")->findDescendant(part)->isActive()) << part;
    EXPECT_FALSE(shown("plate_0")->findDescendant("mask")->isShown());
    EXPECT_THAT(rolling(), testing::Each(0));
    EXPECT_FALSE(shown("spinLoop")->get<SoundSource>()->isPlaying());
    EXPECT_EQ(bar().state(), BarState::IDLE);
  }
}

// The recorded win is known before the reels stop, and its text still stands from the first
// showing, so it must be emptied when the replay rolls again.
TEST_F(S8Test, AReplayThatBeginsAgainDoesNotTellItsWinBeforehand) {
  replay("lines");
  awaitBar(BarState::GAME_END);
  EXPECT_THAT(textOf("equation_lab"), testing::HasSubstr("104"));
  bar().clickReplayAgain();
  awaitBar(BarState::CAN_SKIP_ROLL);
  EXPECT_EQ(textOf("equation_lab"), "");
}

TEST_F(S8Test, ABrokenReplyTakesTheErrorRoad) {
  // The reply has a total but no plates.
  expectSpinRefused(R"({"totalWin": [0, 0]})");
}

}  // namespace
