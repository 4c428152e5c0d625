// What CK brings beside the plain rounds: replaced reels, their covers and the cat.
#include "slot/kit/reels/reel_set.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/ck/game_data.h"
#include "tests/support/drawn_rounds_test.h"

using testing::ElementsAre;

namespace {

// Spins are checked first as data and then as shown: the data tests compare plates before and
// after replacement, and the scene tests follow covers, dresses and sounds through the bar states.
// Plates have four rows and five reels, counted row by row, so cell % 5 is the reel. Scatters are
// the exception throughout, because they survive a replacement and stay visible while the rest of
// the reel is dressed. Free games are read by making one the current spin with InitFreeGameData
// before looking at its plate.
constexpr int wild = 20, scatter = 21;

class CKTest : public DrawnRoundsTest {
protected:
  CKTest() { sitDown("1006"); }

  const Reel& reel(int number) const { return dynamic_cast<ReelSet&>(scene().plate()).reel(number); }
  std::vector<std::string> dresses(int number) const {
    std::vector<std::string> found;
    for (int row = 0; row < 4; ++row) found.push_back(reel(number).dressAt(row));
    return found;
  }
};

TEST_F(CKTest, ClientAndServiceAgreeOnReplacedReelsAndTheirPrizes) {
  int scattersOnReplaced = 0;
  forDrawnSpins(500, [&] {
    const SlotData& plate = scene().spin().slotdata;
    expectLinesOnTheirSymbols(plate);
    EXPECT_EQ(plate.scatterWin > 0, plate.scatter_count == 3);
    const CK_GameData::Replaced replaced = CK_GameData::replace(scene().spin());
    for (int cell = 0; cell < 20; ++cell) {
      // On a replaced reel only scatters keep their place. If reel 1 becomes 7, cell 6 must show
      // 7, unless it held 21 before, in which case it still shows 21.
      const bool isReplaced = replaced.contains(cell % 5), stays = !isReplaced || plate.first_reels[cell] == scatter;
      EXPECT_EQ(plate.reels[cell], stays ? plate.first_reels[cell] : replaced.at(cell % 5));
      scattersOnReplaced += isReplaced && stays;
    }
  });
  // Ensures that the draws really contained the exception, and not just whole replacements.
  EXPECT_GT(scattersOnReplaced, 3);
}

TEST_F(CKTest, TheCatNeedsFourReelsAndABrokenReplacementTakesTheErrorRoad) {
  // The list has one entry per reel, and -1 leaves that reel alone. Three replaced reels still
  // give Replace, four give ReplaceOver3. An empty second value means that the reply must be
  // refused, as with four entries or a scatter as the replacement.
  const std::pair<std::vector<int>, std::optional<int>> cases[] = {
      {{-1, -1, -1, -1, -1}, CK_GameData::Usual},
      {{0, -1, 20, -1, 9}, CK_GameData::Replace},
      {{0, 0, -1, 0, 0}, CK_GameData::ReplaceOver3},
      {{0, 0, 0, 0}, {}},
      {{-1, 55, -1, -1, -1}, CK_GameData::Replace},  // a symbol without a picture
      {{-1, scatter, -1, -1, -1}, {}},
  };
  for (const auto& [rp, roll] : cases) {
    SCOPED_TRACE(testing::PrintToString(rp));
    const JSON outcome = sample("laugh");
    outcome["spinResult"]["free"]["results"][0]["plate"].json().Set("rp", rp);
    ASSERT_EQ(takesErrorRoad(outcome), !roll);
    // A refused reply has no free game to step into.
    if (!roll) continue;
    scene().data().InitFreeGameData(0);
    EXPECT_EQ(scene().spin().hook, *roll);
  }
}

TEST_F(CKTest, TheShowOfAWholePlateInAFreeGameKeepsItsWilds) {
  const JSON outcome = sample("wholePlate"), free = outcome["spinResult"]["free"]["results"][0].json();
  const int item = free["prizes"]["allplate"]["id"].i();
  // Only reel 1 is replaced by wilds; the other reels get the symbol of the whole plate. The
  // change reaches outcome, so it has to be made before parse.
  free["plate"].json().Set("rp", std::vector{item, wild, item, item, item});
  parse(outcome);
  scene().data().InitFreeGameData(0);
  const SlotData& plate = scene().spin().slotdata;
  for (int cell = 0; cell < 20; ++cell) {
    // Cell 6 lies on reel 1 and is expected to show the wild, but a scatter there takes part in
    // the show as the plate's symbol.
    EXPECT_EQ(plate.ap_list.front().pos[cell], cell % 5 == 1 && plate.reels[cell] != scatter ? wild : item) << cell;
  }
}

TEST_F(CKTest, OnlyScattersRollBeforeACoverAndTheyGiveWayToTheLines) {
  spin("free");
  await([&] { return shown("handsel_1"); });
  int scatterRow = -1;
  // The check runs at each poll until the reel rests: a row is undressed exactly when a scatter is
  // in it. The last row seen with a scatter is kept for the check during the lines.
  await([&] {
    if (reel(1).isAtRest()) return true;
    for (int row = 0; row < 4; ++row) {
      EXPECT_EQ(reel(1).dressAt(row).empty(), reel(1).symbolAt(row) == scatter);
      if (reel(1).symbolAt(row) == scatter) scatterRow = row;
    }
    return false;
  });
  awaitBar(BarState::AFTER_ROLL);
  EXPECT_THAT(dresses(1), testing::Each(""));
  EXPECT_FALSE(shown("spr") || shown("handsel_2"));
  awaitBar(BarState::CAN_SKIP_ANI);
  // If no scatter had been seen, the row would still be -1 and at would throw.
  EXPECT_EQ(dresses(1).at(scatterRow), "symbol_07");
  awaitFreeSpin(2);
  EXPECT_THAT(dresses(1), testing::Each(""));
  EXPECT_FALSE(shown("handsel_1"));
}

TEST_F(CKTest, AfterTheLaughTheReelThatIsLeftLandsLast) {
  spin("laugh");
  awaitFreeSpin(1);
  std::vector<std::string> heard;
  // The listener is added after the free spin has begun, so the exact list below starts with the
  // laugh.
  scene().sounds().begins.add([&](const std::string& sound) { heard.push_back(sound); });
  await([&] { return shown("ckSwitch"); });
  EXPECT_FALSE(shown("musicPlayer")->get<SoundSource>()->isPlaying());
  awaitBar(BarState::AFTER_ANI);
  EXPECT_TRUE(shown("musicPlayer")->get<SoundSource>()->isPlaying());
  // Four stops come before the suspense and one after it, which makes the remaining reel the last
  // of the five.
  EXPECT_THAT(heard, ElementsAre("haha", "replace", "reel_stop", "reel_stop_low", "reel_stop_low", "reel_stop",
                                 "suspense", "reel_stop"));
}

TEST_F(CKTest, AReplayLeftDuringTheReplacementLeavesNothing) {
  // The replay is left at two different moments, and a second replay then runs for a second to
  // show that neither left a part or a dress on the scene.
  for (const char* part : {"ckSwitch", "handsel_0"}) {
    replay("laugh");
    await([&] { return shown(part); });
    bar().clickReplayEntry();
    replay("loss");
    pass(1);
    EXPECT_FALSE(shown(part) || shown("curtain") || shown("fan")) << part;
    EXPECT_THAT(dresses(0), testing::Each(""));
    bar().clickReplayEntry();
  }
}

}  // namespace
