// Item fish and their cards, and what must not outlast a table.
#include "tests/support/fishing_test.h"

namespace {

struct FishingSpecials : FishingTest {
  // With one shot of 10.
  void catchItem(const char* kind, int pips) {
    FishingFish& item = send({{"type", kind}, {"path", "L02"}, {"ago", 15}});
    order({{"do", "dice"}, {"pips", pips}});
    order({{"do", "next"}, {"outcome", "catch"}});
    press(item.CenterPosition());
    release();
  }
  std::string sumOn(const char* card) { return shown(card)->findDescendant("winLabel")->get<Label>()->text(); }
};

TEST_F(FishingSpecials, ACardEndsWithTheSumOfItsVictimsAndOnlyThenTheSeatShowsIt) {
  struct Case {
    const char *kind, *card;
    bool hasVictim;
    int win;
  };
  sitDown(topSeat);
  for (const Case& one : {Case{"I001", "bomb", false, 0}, Case{"I001", "bomb", true, 150},
                          Case{"I003", "goldenDice", true, 450}, Case{"I002", "dice", false, 0}}) {
    SCOPED_TRACE(std::string(one.kind) + " wins " + std::to_string(one.win));
    const double before = shownGold();
    if (one.hasVictim) send({{"type", "F06"}, {"ago", 15}});
    catchItem(one.kind, 3);
    await([&] { return shown(one.card); }, 5);
    std::string sum;
    const auto isClosed = [&] {
      if (!shown(one.card)) return true;
      sum = sumOn(one.card);
      EXPECT_EQ(shownGold(), before - 10);
      return false;
    };
    await(isClosed, 15);  // long before its watchdog
    EXPECT_EQ(sum, std::to_string(one.win));
    EXPECT_EQ(shownGold(), before - 10 + one.win);
    EXPECT_EQ(shownGold(), bookedGold());
    EXPECT_TRUE(fsm().aquarium->curFishes().empty());
  }
}

TEST_F(FishingSpecials, AnUnansweredBlastEndsTheSeriesAndClosesItsCard) {
  sitDown();
  catchItem("I002", 5);
  await([&] { return shown("dice"); }, 5);
  order({{"do", "silence"}, {"route", "TABLE_EVENTS"}, {"times", 0}});
  await([&] { return !shown("dice"); }, 6);
  EXPECT_TRUE(shown("isAFKIcon"));
  EXPECT_TRUE(fsm().aquarium->curFishes().empty());
}

TEST_F(FishingSpecials, NothingOfABossOrABlastComesAlongToTheNextTable) {
  sitDown();
  send({{"type", "BS202"}});
  catchItem("I002", 5);
  await([&] { return shown("dice") && shown("bossAnimation"); }, 5);
  EXPECT_TRUE(fsm().BGMIsPlaying(fsm().bgmBoss));
  fsm().fishingMgr->ExitTable();
  pass(1);
  takeSeat(topSeat);
  pass(4);
  EXPECT_FALSE(shown("dice") || shown("bossAnimation") || shown("BS202") || shown("preBoomEffect"));
  EXPECT_TRUE(fsm().BGMIsPlaying(fsm().bgm1));
}

TEST_F(FishingSpecials, AfterARefusedPasswordThePlayerStaysAndHisShotsAreBooked) {
  sitDown();
  fsm().game.keepState = 1;
  fsm().game.keepPw = "12";
  fsm().fishingMgr->KeepTable([](int, const JSON&) {});
  pass(1);
  tap("ok_btn");
  pass(1);
  press({0, 100});
  release();
  pass(1);
  EXPECT_EQ(bookedGold(), 49990);
}

}  // namespace
