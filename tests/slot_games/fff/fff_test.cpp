// What FFF brings beside the plain rounds: hands and their eights, a pay table that follows the bet, and two tips.
#include "engine/device/settings.h"
#include "engine/time/random.h"
#include "models/slots/slot.h"
#include "practice/files.h"
#include "practice/slots/games/fff/eights_rules.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_lobby_ui.h"
#include "slot_games/fff/hand.h"
#include "slot_games/fff/remind_tip.h"
#include "tests/support/drawn_rounds_test.h"

using practice::EightsRules;

namespace {

JSON settings() { return JSON::Parse(*practice::readFileBelow(sourceFolder() / "content/1004", "game.json")); }

TEST(FFFHands, EightsMultiplyOnlyTheMiddleRowsAndEachCardHasItsFrame) {
  struct Case {
    const char* cards;
    int type, multiplier;
    std::string frames;
  };
  // Card % 13 is the rank and 7 is the eight, so 7, 20, 33 and 46 are the four eights, and 99 is a
  // joker. One eight triples the win and two make it ninefold, as in "7, 3, 46". Rows 0 and 1
  // consist of eights already and stay at 1. Type 8 is past the last row and means no prize.
  const Case cases[] = {
      {"7, 3, 46", 5, 9, "GCG"},  {"99, 20, 8", 3, 3, "CGC"}, {"1, 2, 3", 4, 1, "CCC"},  {"7, 20, 33", 0, 1, "GGG"},
      {"7, 99, 33", 1, 1, "G-G"}, {"99, 4, 99", 7, 1, "J-J"}, {"1, 2, 3", 8, 1, "---"},
  };
  for (const auto& [cards, type, multiplier, frames] : cases) {
    const std::string reply = joined(R"({"plate": {"reels": [)", cards, R"(]}, "prizes": {"type": )", type, "}}");
    const fff::Hand hand = fff::readHand(JSON::Parse(reply)).value();
    std::string found;
    // The value of the frame is used as an index into the text, so the order of the enumerators
    // must stay: none, C, G, J.
    for (int place = 0; place < fff::handSize; ++place) found += "-CGJ"[static_cast<int>(hand.frameAt(place))];
    EXPECT_EQ(found, frames) << cards;
    EXPECT_EQ(hand.multiplier(), multiplier) << cards;
    EXPECT_EQ(hand.hasPrize(), type < 8) << cards;
  }
  // A hand needs exactly three cards. 53 is past the last card and is not the joker's number
  // either, so it is refused like -1.
  for (const char* cards : {"", "1, 2", "1, 2, 53", "-1, 2, 3"}) {
    EXPECT_FALSE(fff::readHand(JSON::Parse(joined(R"({"plate": {"reels": [)", cards, "]}}")))) << cards;
  }
}

TEST(FFFHands, TheRowThatTheClientShowsIsWhatTheServicePays) {
  const JSON file = settings();
  const EightsRules rules(file);
  Random random;
  random.seed(1);
  int multiplied = 0;
  for (int turn = 0; turn < 1000; ++turn) {
    const JSON result = rules.resultOf(EightsRules::deal(random));
    const fff::Hand hand = fff::readHand(result).value();
    if (hand.type == fff::is3wild) continue;  // it pays all rows
    // The client shows one row, whose payout is multiplied by the eights in the hand. A hand with
    // one eight in a middle row must thus be paid three times its payout.
    const int shown = hand.hasPrize() ? file["own"]["payout"][hand.type].i() * hand.multiplier() : 0;
    ASSERT_EQ(shown, result["totalWin"][0].i()) << result.ToString();
    multiplied += hand.multiplier() > 1;
  }
  // This makes sure that the seed brought enough hands in which the eights mattered.
  EXPECT_GT(multiplied, 30);
}

// The numbers of hands are worked out by hand, from a deck of 52 cards and three jokers.
TEST(FFFHands, AllHandsOfTheDeckReturnWhatAPracticeGameShould) {
  const EightsRules rules(settings());
  std::map<int, int> counts;
  double hands = 0, paid = 0;
  // With first > second > third each hand is visited once, whatever its order: 55 × 54 × 53 / 6 =
  // 26,235 hands.
  for (int first = 0; first < EightsRules::deckSize; ++first) {
    for (int second = 0; second < first; ++second) {
      for (int third = 0; third < second; ++third) {
        ++hands;
        paid += rules.winOf({first, second, third});
        // Hands without a prize have no type. They still count in the number of hands, which the
        // return below is divided by.
        if (const auto type = EightsRules::typeOf({first, second, third})) ++counts[*type];
      }
    }
  }
  // Three eights are a prize of their own, so 12 ranks remain. Without a joker that is 12 × 4 =
  // 48. One of three jokers with a pair gives 3 × 12 × 6 = 216, and two jokers with one card give
  // 3 × 48 = 144.
  EXPECT_EQ(counts[EightsRules::ThreeOfAKind], 48 + 216 + 144);  // with no joker, one, two
  // The ace can be low or high, which makes 12 runs of 4 × 4 × 4 hands, 768 in all. With a joker,
  // 13 neighbouring pairs of ranks and 12 pairs with a gap make 25 × 16 × 3 = 1,200. Runs in one
  // suit are counted here.
  EXPECT_EQ(counts[EightsRules::Straight], 768 + 1200);
  // Four suits of 286 hands make 1,144, less the 48 runs in one suit. With a joker it is 312 pairs
  // in one suit less 100 that make a run, times three jokers, which is 636.
  EXPECT_EQ(counts[EightsRules::Flush], 1096 + 636);
  // The mean win for a bet of one must lie between 0.90 and 0.98.
  EXPECT_NEAR(paid / hands, 0.94, 0.04);
}

class FFFTest : public DrawnRoundsTest {
protected:
  FFFTest() {
    sitDown("1004");
    pass(1);  // until the loading screen has faded
  }

  std::string row(int type) const {
    return shown("row_" + std::to_string(type))->findDescendant("winLabel")->get<Label>()->text();
  }
  void startAuto() {
    bar().ClickAuto();
    bar().autoUI->ClickStart();
  }
  // Auto spin is stopped first, or it would start another round as soon as this one is taken. The
  // take is pressed again at each look until the bar is idle.
  void endAuto() {
    bar().stopPlayingByItself();
    await([&] {
      bar().ClickTake();
      return bar().state() == BarState::IDLE;
    });
  }
  // The short wait lets the game act on the tap before the test looks at the result.
  void press(const char* key) {
    tap(key);
    pass(0.1);
  }
};

// The same win is played with its show and without it. The running light appears only when the
// show is kept.
TEST_F(FFFTest, ABigWinWhoseShowAutoSpinSkipsIsLitAsInFastPlay) {
  for (const bool skips : {false, true}) {
    bar().autoSpin().set(SlotButtonAuto::SkipBigWinBool, skips);
    next("pairNinefold");
    startAuto();
    awaitBar(BarState::CAN_SKIP_ANI);
    EXPECT_EQ(shown("runLight") == nullptr, skips);
    endAuto();
  }
}

// The bet level rises at once, but the table keeps the bet that the round was played for. Row 6
// pays 10 there, so the tripled pair reads "+30". After the take the doubled bet shows, with 20 in
// row 6 and 3,760 in row 0.
TEST_F(FFFTest, ABetThatIsRaisedDuringARoundReachesTheTableAfterIt) {
  spin("pairTripled");
  awaitBar(BarState::CAN_SKIP_ROLL);
  press("addBet_btn");
  EXPECT_EQ(bar().betLevel(), 1);
  awaitBar(BarState::GAME_END);
  EXPECT_EQ(row(0), "1,880");
  EXPECT_EQ(row(6), "★ +30");
  takeWin();
  EXPECT_EQ(row(0), "3,760");
  EXPECT_EQ(row(6), "20");
  expectLedgerShown();
}

// Unlike in a plain round, the button does nothing while the great prize is on the screen, and it
// works again after the take.
TEST_F(FFFTest, AGreatPrizeLocksTheBetUntilItsRoundIsOver) {
  spin("888");
  await([&] { return shown("fffParent") != nullptr; });
  press("addBet_btn");
  EXPECT_EQ(bar().betLevel(), 0);
  takeWin();
  press("addBet_btn");
  EXPECT_EQ(bar().betLevel(), 1);
}

TEST_F(FFFTest, AutoSpinCanStopAtNineBetsAndRemindsOfThatOnceADay) {
  bar().autoSpin().set(SlotButtonAuto::CustomStopBool, 1);
  next("pairTripled");
  startAuto();
  EXPECT_TRUE(shown("remindTip"));
  awaitBar(BarState::CAN_SKIP_ROLL);
  // The next reply is ordered while the first round rolls. The tripled win must let auto spin go
  // on, and the ninefold one must end it.
  next("pairNinefold");
  await([&] { return !bar().isAuto(); });
  EXPECT_EQ(row(6), "★ +90");
  endAuto();
  await([&] { return !shown("remindTip"); });

  FFF_RemindTipFadeOut& tip = *scene().node().getInDescendants<FFF_RemindTipFadeOut>();
  for (const bool isNextDay : {false, true}) {
    // The day of the last reminder is kept for each user. The first pass finds today's entry from
    // the auto spin above and stays hidden, and an old day makes the tip appear again.
    if (isNextDay) engine.settings().set("FFF_RemindTip" + user().gid, "19990101");
    tip.InitRemindTip();
    tip.StartAdd();
    EXPECT_EQ(tip.node().isShown(), isNextDay);
  }
}

TEST_F(FFFTest, TheBonusTipFollowsTheBetWhileAnActivityRuns) {
  const auto look = [&] { return shown("bonusLook") ? "bonus" : shown("commonLook") ? "common" : "none"; };
  const auto sitDownWith = [&](int startsIn, int endsIn) {
    const int now = global().QOR->timestamp();
    auto& byRoom = slot().slots_data.at("1004").activityID;
    // The list is filled up to the user's room, so that the room can serve as its index. As the
    // checks below show, {0, 1} favours bet level 1 alone: level 0 and level 2 get the common
    // look.
    byRoom.assign(user().room + 1, {{now + startsIn, now + endsIn, 1, "bet", {0, 1}}});
    // The bar is set up anew so that it takes notice of the changed activity.
    bar().InitObj(bar().mac_no);
  };
  sitDownWith(100, 200);
  EXPECT_STREQ(look(), "none");
  sitDownWith(-100, 100);
  EXPECT_STREQ(look(), "common");
  press("addBet_btn");
  EXPECT_STREQ(look(), "bonus");
  press("addBet_btn");
  EXPECT_STREQ(look(), "common");

  spin("loss");
  awaitBar(BarState::CAN_SKIP_ROLL);
  // This goes from level 2 to level 1, which would have the bonus look, but neither look shows
  // while the round runs.
  press("lessBet_btn");
  EXPECT_STREQ(look(), "none");
  awaitBar(BarState::IDLE);

  // The activity ends in three seconds, and the tip must then go without any press.
  sitDownWith(-100, 3);
  EXPECT_STREQ(look(), "bonus");
  await([&] { return !shown("bonusTip"); });
}

TEST_F(FFFTest, AReplayCanBeLeftInTheMiddleOfEachGreatPrize) {
  for (const auto& [name, overlay] : {std::pair{"888", "fffParent"}, {"jokers", "wildParent"}}) {
    const JSON record{{"macNO", 3}, {"bet", 50}, {"spinResult", sample(name)["spinResult"]}};
    scene().MR2ML();
    scene().MacLobby_obj->get<MacLobbyUI>()->macInfoUI().onReplay(record, [](bool) {});
    await([&] { return shown(overlay) != nullptr; });
    // The great prize shrinks the machine, so the check for a scale of 1 after the exit has
    // something to prove.
    EXPECT_LT(scene().MacRoom_obj->find("machine")->scale().x, 1);
    bar().clickReplayExit();
    scene().ML2MR(bar().mac_no, false, nullptr);
    pass(3);
    for (const char* part : {overlay, "markLabel", "runLight", "aura", "gilt"}) EXPECT_FALSE(shown(part)) << part;
    EXPECT_EQ(scene().MacRoom_obj->find("machine")->scale().x, 1);
    // The table must be back at the player's own bet after the replay.
    EXPECT_EQ(row(0), "1,880");
  }
}

// The reply has wins but no cards, so no hand can be read from it.
TEST_F(FFFTest, ABrokenReplyTakesTheErrorRoad) {
  expectSpinRefused(R"({"totalWin": [0, 0]})");
}

}  // namespace
