// Item fish and their cards, bosses and waves, and what must not outlast a table.
#include "fishing/fish/background.h"
#include "fishing/fish/swimming_sprite.h"
#include "tests/support/fishing_test.h"

namespace {

struct FishingSpecials : FishingTest {
  // With one shot of 10.
  void catchItem(const char* kind, int pips) {
    // An age of 15 seconds puts the fish well along its path, so that it can be aimed at.
    FishingFish& item = send({{"type", kind}, {"path", "L02"}, {"ago", 15}});
    // Both orders must reach the practice server before the shot, since they decide how that shot
    // ends. The helper does not wait for the catch; its callers wait for the card.
    order({{"do", "dice"}, {"pips", pips}});
    order({{"do", "next"}, {"outcome", "catch"}});
    press(item.CenterPosition());
    release();
  }
  // The card must be on show, as the result of the lookup is not checked.
  const Node& sumOf(const char* card) const { return *shown(card)->findDescendant("winLabel"); }
  std::string sumOn(const char* card) const { return sumOf(card).get<Label>()->text(); }
  // Gives the last sum that it shows, long before its watchdog. `meanwhile` is called in each frame until then.
  std::string watchCard(const char* card, const std::function<void()>& meanwhile) {
    await([&] { return shown(card); }, 5);
    std::string sum;
    // The test for the end also does the reading: once the card has gone its label can't be found,
    // so the sum is kept from the last frame that had one.
    const auto isClosed = [&] {
      if (!shown(card)) return true;
      sum = sumOn(card);
      meanwhile();
      return false;
    };
    await(isClosed, 18);
    return sum;
  }
  // In the floor's own coordinates a spot has the same numbers from either side of the table,
  // whichever way the view is turned.
  Vec2 onFloor(const Node& node) const { return fsm().background->node().toLocal(node.worldPosition()).flat(); }
};

TEST_F(FishingSpecials, ACardEndsWithTheSumOfItsVictimsAndOnlyThenTheSeatShowsIt) {
  struct Case {
    const char *kind, *card;
    bool hasVictim;
    int win;
  };
  sitDown(topSeat);
  // F06 is worth 15 times the bet, so 150 for a shot of 10, and the golden dice multiply that by
  // the 3 pips to 450. The cases without a victim must close with 0.
  for (const Case& one : {Case{"I001", "bomb", false, 0}, Case{"I001", "bomb", true, 150},
                          Case{"I003", "goldenDice", true, 450}, Case{"I002", "dice", false, 0}}) {
    SCOPED_TRACE(std::string(one.kind) + " wins " + std::to_string(one.win));
    const double before = shownGold();
    if (one.hasVictim) send({{"type", "F06"}, {"ago", 15}});
    catchItem(one.kind, 3);
    // While the card is open the seat shows the price of the shot and nothing of the win, although
    // the card is already counting.
    EXPECT_EQ(watchCard(one.card, [&] { EXPECT_EQ(shownGold(), before - 10); }), std::to_string(one.win));
    EXPECT_EQ(shownGold(), before - 10 + one.win);
    EXPECT_EQ(shownGold(), bookedGold());
    EXPECT_TRUE(fsm().aquarium->curFishes().empty());
  }
}

TEST_F(FishingSpecials, AnotherSeatsCardAlsoCountsVictimsThatThisClientNeverSaw) {
  struct Case {
    const char *kind, *card;
    int factor;
    bool isUnknownFirst;
  };
  sitDown();
  const FishingPlayer& other = fsm().seat(0);
  const JSON turtle{{"do", "fish"}, {"type", "F06"}, {"path", "L07"}, {"dir", 1}, {"ago", 15}};
  // The practice server has the fish, but the message about it is swallowed, so this client can't
  // find it when it is named as a victim. The short wait lets that message go by before the next
  // fish is sent.
  const auto sendUnknown = [&] {
    order({{"do", "silence"}, {"route", "AQUARIUM"}});
    order(turtle);
    pass(0.1);
  };
  for (const Case& one : {Case{"I001", "bomb", 1, true}, Case{"I003", "goldenDice", 3, true},
                          Case{"I003", "goldenDice", 3, false}}) {
    SCOPED_TRACE(std::string(one.kind) + (one.isUnknownFirst ? ", the unknown one first" : ""));
    send({{"type", one.kind}, {"path", "L02"}, {"ago", 15}});
    if (one.isUnknownFirst) sendUnknown();
    send(turtle);
    if (!one.isUnknownFirst) sendUnknown();
    // The item fish and the turtle that was shown. A third one would mean that the unknown turtle
    // had got through.
    ASSERT_EQ(fsm().aquarium->curFishes().size(), 2u);
    // The shot is still to come, so its price is taken off beforehand. With a bet of 10 and factor
    // 3 each turtle brings 450, and the card must end with 900.
    const double before = other.myPlayer.freeGold() - other.barbetteBet(), each = 15 * one.factor * other.barbetteBet();
    order({{"do", "dice"}, {"pips", 3}});
    order({{"do", "next"}, {"outcome", "other"}});
    // The win of the unknown turtle is in the gold while the card is open; that of the shown one
    // follows when the card closes.
    const auto holdsTheShownOneBack = [&] { EXPECT_EQ(other.myPlayer.freeGold(), before + each); };
    EXPECT_EQ(watchCard(one.card, holdsTheShownOneBack), fsm().fixedPoint(2 * each));
    EXPECT_EQ(other.myPlayer.freeGold(), before + 2 * each);
    // What another seat wins must leave the player's own gold alone.
    EXPECT_EQ(shownGold(), 50000);
  }
}

TEST_F(FishingSpecials, AnotherSeatsSeriesRunsToItsEndWithTheSumOfAllBlasts) {
  sitDown();
  const FishingPlayer& other = fsm().seat(0);
  const double before = other.myPlayer.freeGold() - other.barbetteBet();
  send({{"type", "I002"}, {"path", "L02"}, {"ago", 15}});
  // 21 turtles on three paths, so that the blasts of the series find victims wherever they fall.
  for (const char* path : {"L01", "L02", "L07"}) send({{"type", "F06"}, {"path", path}, {"count", 7}, {"ago", 24}});
  order({{"do", "dice"}, {"pips", 3}});
  order({{"do", "next"}, {"outcome", "other"}});
  const std::string sum = watchCard("dice", [&] { EXPECT_EQ(other.myPlayer.freeGold(), before); });
  EXPECT_GT(other.myPlayer.freeGold(), before);
  // How many are hit isn't fixed here, so the sum is checked against what the seat has gained.
  EXPECT_EQ(sum, fsm().fixedPoint(other.myPlayer.freeGold() - before));
  // This icon marks a series that was broken off for want of an answer.
  EXPECT_FALSE(shown("isAFKIcon"));
}

TEST_F(FishingSpecials, ADieThatShowsOneIsToldOnItsCardAndTheSumFliesToTheSeat) {
  struct Case {
    const char *kind, *card, *label, *told;
  };
  sitDown();
  for (const Case& one : {Case{"I002", "dice", "countLabel", "1/1"}, Case{"I003", "goldenDice", "doubelLabel", "×1"},
                          Case{"I001", "bomb", "countLabel", ""}}) {
    std::string told;
    Vec2 end;
    catchItem(one.kind, 1);
    // Each frame overwrites both values, so what is left is the last text of the label and the
    // place where the sum was when its card closed. The bomb shows no count, which leaves the text
    // empty.
    watchCard(one.card, [&] {
      if (const Node* label = shown(one.label)) told = label->get<Label>()->text();
      end = fieldPosition(sumOf(one.card));
    });
    EXPECT_EQ(told, one.told) << one.card;
    EXPECT_LT(Vec3(end - fieldPosition(fsm().mySeat().winAnchor())).length(), 40) << one.card;
  }
}

TEST_F(FishingSpecials, AHitTurnsAnItemFishWhiteHotForAMoment) {
  sitDown();
  for (const char* kind : {"I001", "I002", "I003"}) {
    FishingFish& item = send({{"type", kind}, {"ago", 15}});
    const SwimmingSprite& body = *item.node().getInDescendants<SwimmingSprite>();
    const auto isHot = [&] { return body.atlas() && body.atlas()->name() == "white_hot"; };
    item.Hit();
    pass(0.05);
    // The white atlas must also hold the picture of the current frame, or the fish would have
    // nothing to show while it glows.
    EXPECT_TRUE(isHot() && body.atlas()->find(body.picture())) << kind;
    pass(0.2);
    EXPECT_FALSE(isHot()) << kind;
  }
}

TEST_F(FishingSpecials, DicePointsAndTheDragonLieOnTheSameSpotsOfTheFloorFromEverySeat) {
  enterRoom();
  // Filled from the bottom seat, which comes first. From the top seat emplace finds the entry and
  // returns the old position, so the two views are compared with each other.
  std::map<std::string, Vec2> dragonFromBelow;
  for (const int seat : {bottomSeat, topSeat}) {
    takeSeat(seat);
    const std::string group = send({{"type", "I002"}, {"ago", 15}}).groupID;
    // The blast is pushed by hand because its point has to be known exactly.
    push("TABLE_EVENTS", R"({"list": [{"index": 1, "fishBasket": [{"groupID": ")" + group + R"(", "number": 0,
         "itemInfo": {"serial": {"step": [{"v": [300, -100]}], "gap": 3}}}]}]})");
    await([&] { return shown("preBoomEffect"); }, 3);
    EXPECT_LT(Vec3(onFloor(*shown("preBoomEffect")) - Vec2{300, -100}).length(), 1) << seat;
    for (const char* path : {"SL001", "SL002"}) {
      const FishingFish& dragon = send({{"type", "BS203"}, {"path", path}});
      await([&] { return dragon.node().isShown(); }, 6);
      pass(6);
      const Vec2 head = onFloor(*dragon.node().find("head"));
      EXPECT_TRUE(Rect::around({}, {1280, 720}).contains(head)) << seat << path;
      EXPECT_LT(Vec3(head - dragonFromBelow.emplace(path, head).first->second).length(), 10) << path;
    }
    leaveTable();
  }
}

TEST_F(FishingSpecials, AfterACutInASeriesTheRestIsPaidAndToldOnce) {
  sitDown();
  catchItem("I002", 6);
  await([&] { return shown("dice"); }, 5);
  // Sent after the card has opened, so that they are there for the blasts that remain.
  for (const char* path : {"L01", "L02", "L07"}) send({{"type", "F06"}, {"path", path}, {"count", 7}, {"ago", 24}});
  const double before = bookedGold();
  reenter();
  // The server finishes the series by itself during the cut. Without a gain the message below
  // would have no sum to tell.
  ASSERT_GT(bookedGold(), before);
  EXPECT_EQ(message(), ownText("system_msg_ReconFin") + formatNumber(bookedGold() - before, "N0") +
                           ownText("system_msg_ReconFinAuto"));
  pass(1);
  tap("ok_btn");
  pass(3);
  EXPECT_EQ(message(), "");
  EXPECT_FALSE(shown("dice") || shown("preBoomEffect"));
  EXPECT_EQ(shownGold(), bookedGold());
}

TEST_F(FishingSpecials, WhoEntersDuringAWaveSeesParadeAndNewFloorWithoutTheFoam) {
  sitDown();
  // The client misses the start of the wave and learns of it when it enters again.
  order({{"do", "silence"}, {"route", "MIGRATION"}});
  order({{"do", "wave"}});
  pass(14);
  // Proof that the wave was really missed: the old floor is still there and the parade is not.
  ASSERT_TRUE(shown("lagoon") && !shown("B101"));
  reenter();
  // Ten looks over a second, as the foam could also come a few frames late.
  for (int look = 0; look < 10; ++look, pass(0.1)) EXPECT_TRUE(shown("wreck") && !shown("waveAnimation"));
  ASSERT_TRUE(shown("B101"));
  EXPECT_TRUE(shown("B101")->get<FishingFish>()->inScreen());
  EXPECT_TRUE(fsm().BGMIsPlaying(fsm().bgmWave));
}

TEST_F(FishingSpecials, AWaveTakesABossThatHasNotSetOutAlongWithItsWarning) {
  sitDown();
  for (const bool isWarned : {false, true}) {
    const FishingFish& crab = send({{"type", "BS202"}});
    // Without the wait the wave meets the boss before its warning, with it while the warning may
    // already be running.
    pass(isWarned ? 2 : 0);
    order({{"do", "wave"}});
    await([&] { return fsm().game.isWaving; }, 5);
    EXPECT_TRUE(crab.isDead);
    for (int look = 0; look < 8; ++look, pass(0.5)) EXPECT_FALSE(shown("bossAnimation")) << isWarned;
    // The next turn needs a table without a wave.
    await([&] { return !fsm().game.isWaving; }, 60);
  }
}

// The last one has as long as the card.
TEST_F(FishingSpecials, AnUnansweredBlastEndsTheSeriesAndClosesItsCard) {
  sitDown();
  // With five blasts the unanswered one is not the last and the card must go within 6 seconds; a
  // single blast is the last at once.
  for (const auto& [blasts, patience] : {std::pair{5, 6}, {1, 30}}) {
    catchItem("I002", blasts);
    await([&] { return shown("dice"); }, 5);
    // Zero times sets no limit, so the route stays silent until the order to forget at the end of
    // the turn.
    order({{"do", "silence"}, {"route", "TABLE_EVENTS"}, {"times", 0}});
    await([&] { return !shown("dice"); }, patience);
    if (blasts == 1) pass(3);
    EXPECT_TRUE(shown("isAFKIcon"));
    EXPECT_FALSE(shown("preBoomEffect"));
    EXPECT_TRUE(fsm().aquarium->curFishes().empty());
    practice.order(R"({"do": "forget"})");
  }
}

TEST_F(FishingSpecials, TheLastBlastMayBeAnsweredLate) {
  sitDown();
  catchItem("I002", 2);
  // The delay has to begin between the two blasts, so that it strikes the last answer and not the
  // first.
  await([&] { return shown("countLabel") && shown("countLabel")->get<Label>()->text() == "1/2"; }, 10);
  order({{"do", "late"}, {"route", "TABLE_EVENTS"}, {"seconds", 5}, {"times", 0}});
  std::string told;
  watchCard("dice", [&] { told = shown("countLabel")->get<Label>()->text(); });
  EXPECT_EQ(told, "2/2");
  // An answer that is 5 seconds late still counts as one, so there is no icon, and the victims are
  // cleared away as usual.
  EXPECT_FALSE(shown("isAFKIcon") || shown("preBoomEffect"));
  EXPECT_TRUE(fsm().aquarium->curFishes().empty());
}

TEST_F(FishingSpecials, NothingOfABossAWaveOrABlastComesAlongToTheNextTable) {
  const auto flashes = [&] { return shown("tweenShine")->alpha() > 0; };
  // What has to be on show before the player leaves, and how to bring it about.
  const std::pair<const char*, std::function<void()>> shows[] = {
      {"bossAnimation", [&] { send({{"type", "BS202"}}); }},
      {"BS203", [&] { send({{"type", "BS203"}, {"path", "SL001"}}); }},
      {"waveAnimation", [&] { order({{"do", "wave"}}); }},
      {"preBoomEffect", [&] { catchItem("I002", 5); }},
      {"bomb", [&] { catchItem("I001", 0); }}};
  sitDown();
  for (const auto& [show, begin] : shows) {
    SCOPED_TRACE(show);
    begin();
    // The name is copied into the lambda because a structured binding can't be captured everywhere
    // by reference.
    await([&, name = show] { return shown(name); }, 6);
    leaveTable();
    // The seat is asked for directly, so that the checks begin in the first frame at the new table
    // and not after some waiting.
    fsm().macLobbyUI->SetMacInfo(bottomSeat);
    await([&] { return fsm().isAtTable(); });
    EXPECT_FALSE(flashes());
    // Four seconds of looking, for what was started at the old table might turn up late.
    for (int look = 0; look < 8; ++look, pass(0.5)) {
      EXPECT_FALSE(shown(show) || shown("dice") || fsm().game.isWaving);
      EXPECT_TRUE(shown("lagoon") && fsm().aquarium->curFishes().empty());
      EXPECT_TRUE(fsm().BGMIsPlaying(fsm().bgm1));
    }
    EXPECT_EQ(shownGold(), bookedGold());
  }
}

}  // namespace
