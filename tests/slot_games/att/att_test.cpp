/*
 * Checks the poker rules of a slot game on their own and then plays the game through its bar. The
 * rule tests call the pay table and the gamble's card drawing directly, without a scene. The
 * others sit down at game 1025, order the outcome of the next spin or guess from the practice
 * service, and then act as the player would. The fixture carries the expected credit from one
 * round to the next, so a round that ends with a wrong amount also upsets those after it.
 */
#include "slot_games/att/att.h"

#include "models/slots/slot.h"
#include "tests/support/poker_test.h"

namespace {

using State = ATT_GambleController::State;
constexpr const char* gambleRoute = "slotGame.macHandler.gamble";

// A hand that contains smaller ones is paid together with them, so each big row gives up the rows
// of its parts: 25 - 3 = 22, 50 - (4 + 5) = 41, 100 - (4 + 5) = 91 and 200 - 25 = 175.
TEST(AttRulesTest, TheBoardHoldsBigHandsNetOfTheirParts) {
  EXPECT_EQ(ATT_GameData::netOf({1, 2, 3, 4, 5, 7, 25, 50, 100, 200}),
            (PokerData::PayRow{1, 2, 3, 4, 5, 7, 22, 41, 91, 175}));
}

// Rank 7 comes on both sides of a won draw and on neither side of a lost one.
TEST(AttRulesTest, TheGamblesCardAgreesWithTheAnswerAndRepeatsNoneOfTheHistory) {
  const struct {
    bool isBig, isWon;
    int lowest, highest;
  } cases[] = {{true, true, 7, 13}, {false, true, 1, 7}, {true, false, 8, 13}, {false, false, 1, 6}};
  Random random;
  random.seed(3);
  GambleCards cards;
  for (const auto& one : cases) {
    std::set<int> ranks;
    for (int turn = 0; turn < 100; ++turn) {
      const auto before = cards.history;
      const int card = cards.draw(random, one.isBig, one.isWon);
      ASSERT_THAT(before, testing::Not(testing::Contains(card)));
      // The history moves on by one place with each draw, so what was first is now second.
      ASSERT_EQ(cards.history[1], before[0]);
      ranks.insert(poker::rankOf(card));
    }
    // The set is sorted, so its two ends are the extreme ranks. The fixed seed makes sure that a
    // hundred draws reach both on every run.
    EXPECT_EQ(*ranks.begin(), one.lowest);
    EXPECT_EQ(*ranks.rbegin(), one.highest);
  }
}

class AttTest : public PokerTest {
protected:
  void SetUp() override {
    PokerTest::SetUp();
    sitDown("1025");
    credit = topUI().gold_value();
  }

  ATT_GambleController& gamble() const { return *dynamic_cast<ATT_SSManager&>(scene()).gambleController; }

  // With a win of 10, for a bet of 10.
  void openGamble() {
    win("pair");
    bar().ClickGamble();
  }
  void guess(const char* outcome) {
    next(outcome);
    gamble().ContinueGamble();
    gamble().ClickItem(1);
    // This click comes while the first is being answered and must send nothing: the test of the
    // gamble's ends counts two requests for two guesses.
    gamble().ClickItem(0);
    gamble().OnGambleTake();  // not while the answer is awaited
    await([this] { return gamble().state() != State::Asking; });
  }
  // Moves the expected credit on as it compares, so it is called once for each finished round.
  void expectGain(double gain) {
    awaitBar(BarState::IDLE);
    expectLedgerShown();
    EXPECT_EQ(topUI().gold_value(), credit += gain);
    EXPECT_FALSE(shown("bigBtn"));
  }

  double credit = 0;
};

// With a bet of 20 the parts are 5,500 + 440 + 60 = 6,000, and the jackpot of 4,000 makes it
// 10,000.
TEST_F(AttTest, ABigHandWinsItsPartsAndItsJackpotWhichThenBeginsAgain) {
  bar().SetBet(1);
  win("five");
  EXPECT_EQ(textOf("prize_1_9"), "5,500");
  EXPECT_EQ(textOf("prize_1_6"), "440");
  EXPECT_EQ(textOf("prize_1_2"), "60");
  for (const char* other : {"prize_1_0", "prize_0_9", "prize_2_9"}) EXPECT_EQ(textOf(other), "0");
  EXPECT_TRUE(shown("jp_type_0"));
  EXPECT_EQ(textOf("jp_0"), "4,000");
  EXPECT_EQ(bar().spin().totalwin, 10000);

  bar().ClickTake();
  pass(1);
  EXPECT_NE(textOf("jp_0"), "4,000");
  bar().ClickTake();
  expectGain(10000 - 20);
  EXPECT_EQ(textOf("jp_0"), "2,000");
  EXPECT_EQ(textOf("prize_1_9"), "5,500");
}

// The win of 10 cancels the bet of 10 if taken at once. Five doublings make 320, a gain of 310.
// Under a limit of 40 the second doubling is the last, a gain of 30.
TEST_F(AttTest, EachEndOfAGambleLeavesTheLedgersCredit) {
  openGamble();
  gamble().OnGambleTake();
  expectGain(0);

  openGamble();
  guess("doubleWin");
  guess("doubleLoss");
  gamble().OnGambleTake();
  EXPECT_EQ(gamble().state(), State::Lost);
  expectGain(-10);
  EXPECT_EQ(seen(gambleRoute), 2);

  openGamble();
  for (int level = 1; level <= 5; ++level) guess("doubleWin");
  EXPECT_EQ(gamble().state(), State::OnTake) << "the top of the ladder";
  gamble().OnGambleTake();
  EXPECT_EQ(gamble().state(), State::Closed);
  expectGain(310);

  slot().gambleMaxBet = 40;
  openGamble();
  guess("doubleWin");
  EXPECT_EQ(gamble().state(), State::CanTake);
  guess("doubleWin");
  EXPECT_EQ(gamble().state(), State::OnTake) << "the limit";
  expectGain(30);
}

TEST_F(AttTest, TheBetGoesRoundAndBeginsAtTheLowestAtEachMachine) {
  await([this] { return !shown("loadingTexture"); });
  bar().SetBet(4);
  for (const int level : {0, 1}) {
    tap("bet_btn");
    pass(0.1);
    EXPECT_EQ(bar().betLevel(), level);
  }
  // This must be ordered before the machine is entered, as it answers that request. It sends two
  // numbers, of which jp_1 shows the second.
  practice.order(JSON{{"do", "reply"}, {"route", "slotGame.macHandler.entryMAC"},
                      {"body", JSON::Parse(R"({"error": 0, "data": {"player": {}, "randStateInfo": [7001, 7002]}})")}});
  scene().MR2ML();
  scene().EnterMac(3, 0, "", [this](int, const JSON&) { scene().ML2MR(3, false, nullptr); }, false, false);
  await([this] { return shown("spin_btn"); });
  EXPECT_EQ(bar().betLevel(), 0);
  EXPECT_EQ(textOf("jp_1"), "7,002");
  EXPECT_EQ(textOf("jp_3"), "30");
}

}  // namespace
