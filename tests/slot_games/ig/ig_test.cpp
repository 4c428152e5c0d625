// What IG brings beside the plain rounds: the rules of its coins, and the choice of free games.
#include "engine/sound/sound_source.h"
#include "engine/time/random.h"
#include "practice/files.h"
#include "practice/slots/games/ig/coin_rules.h"
#include "models/slots/slot.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_auto_ui.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/round/slot_round.h"
#include "slot_games/ig/coins.h"
#include "slot_games/ig/game_data.h"
#include "tests/support/machine_test.h"

#include <numeric>

using practice::CoinRules;
using testing::ElementsAre;
using Collection = ig::CoinPlate::Collection;

namespace {

// Row by row: A, B and C are the coins, + adds spins.
std::vector<int> plateOf(std::string_view signs) {
  // An unknown sign makes at() throw, so a mistyped plate fails rather than shifting the cells
  // after it.
  const std::map<char, int> known{{'A', 21}, {'B', 22}, {'C', 23}, {'+', 11}, {'.', 5}};
  std::vector<int> symbols;
  for (const char sign : signs) {
    if (sign != ' ') symbols.push_back(known.at(sign));
  }
  return symbols;
}

// The strip is an index into the ribbons of the game data. Where a ribbon holds one symbol, each
// stop shows that symbol: over the ribbons {{5}, {21}}, filledFrom(1) is a plate full of 21.
JSON filledFrom(int strip) { return JSON{{"strips", std::vector(5, std::vector{strip, 0, 0})}}; }

TEST(IGCoins, TheLastReelsRingOnlyWhileSixCanComeTogether) {
  // A reel's number is its count of coins, or 0 once six are out of reach. A reel has three cells,
  // so three coins before the last reel still allow 3 + 3 = 6, while two allow just 5. With four
  // coins in the first two reels, one in the last makes 5 and stays silent, but two make 6 and
  // ring.
  const std::pair<const char*, std::array<int, 5>> cases[] = {{"A.AA. ..... .....", {1, 0, 1, 1, 0}},
                                                              {"...A. ...A. .....", {0, 0, 0, 0, 0}},
                                                              {"AA..A AA... .....", {2, 2, 0, 0, 0}},
                                                              {"AA..A AA..A .....", {2, 2, 0, 0, 2}}};
  for (const auto& [signs, sounds] : cases) EXPECT_EQ(ig::paidPlate(plateOf(signs)).rollSoundIDX, sounds) << signs;
}

TEST(IGCoins, EachCollectorTakesOneTurnAndLockedCellsTakeNothing) {
  ig::CoinPlate plate = ig::paidPlate(plateOf(".A... A.... A...."));
  const auto spin = [&](const char* signs) {
    // Each plate is built on the one before, so coins that have landed stay locked from spin to
    // spin.
    plate = ig::lockedPlate(plateOf(signs), plate);
    ig::collect(plate);
    return plate.collections;
  };
  // Cells 1, 5 and 10 are locked, so the C and the + that fall on 1 and 5 do nothing. The B in
  // cell 8 takes from all three, listed reel by reel: 5 and 10 are in the first reel, 1 in the
  // second.
  EXPECT_THAT(spin(".C... +..B. ....+"), ElementsAre(Collection{8, {5, 10, 1}}));
  EXPECT_THAT(plate.rollSoundIDX, ElementsAre(0, 0, 0, 1, 4));
  EXPECT_THAT(spin("....C ...B. ....."), ElementsAre(Collection{4, {5, 10, 1, 8}}));
  // The B in cell 12 goes before the C in cell 0, so the C also takes what 12 has just gathered.
  // The older collectors 8 and 4 give their values but take no second turn.
  EXPECT_THAT(spin("C.... ..... ..B.."), ElementsAre(Collection{12, {5, 10, 1}}, Collection{0, {5, 10, 1, 12, 8, 4}}));
}

class IGTest : public MachineTest {
protected:
  IGTest() { sitDown("1026"); }

  IG_GameData& data() const { return dynamic_cast<IG_GameData&>(scene().data()); }
  int spins() { return seen("slotGame.macHandler.spin"); }
  void orderWithoutItsFreeGames(const JSON& result) {
    const JSON outcome{{"nextMode", 1}, {"spinResult", result}};
    practice.order(JSON{{"do", "next"}, {"gameID", "1026"}, {"outcome", outcome}});
  }
  double shownCoins() const {
    double sum = 0;
    for (int cell = 0; cell < ig::cells; ++cell) {
      if (const Node* coin = shown("coin_" + std::to_string(cell))) sum += coin->get<IG_ScatterAni>()->scatterGold();
    }
    return sum;
  }
  // Hands a result to the data the way a reply arrives, without rolling the reels.
  void read(const JSON& result) {
    data().spinCallBack(JSON{{"spinResult", result}}, [&] { data().InitMainData(1, result, {}); });
  }

  const CoinRules rules{JSON::Parse(*practice::readFileBelow(sourceFolder() / "content/1026", "game.json"))};
};

TEST_F(IGTest, WhatIsLitAndCollectedIsWhatTheServicePays) {
  Random random;
  random.seed(3);
  // The count rises only for plates that win free games, so the loop draws until sixteen of them
  // have been checked.
  for (int features = 0; features < 16;) {
    const JSON paid = rules.drawPaid(random);
    read(paid);
    ASSERT_EQ(scene().spin().slotdata.scatter_count >= 6, paid.has("nextMode"));
    if (!paid.has("nextMode")) continue;
    const int kind = features++ % 2;
    const JSON result = rules.drawFreeGames(paid, kind, random);
    SCOPED_TRACE(result.ToString());
    // The trip through text makes a separate copy, so the edits below leave the total in result as
    // the expected value.
    const JSON sent = JSON::Parse(result.ToString());
    sent.Set("totalWin", paid["totalWin"]);  // the round's total is not the reply's
    // features has already been raised here. Over 1, 2, 3, 4 this gives false, true, true, false
    // while kind runs 0, 1, 0, 1, so four rounds cover both kinds with and without a total.
    const bool hasTotal = features % 4 >= 2;
    if (!hasTotal) {  // four members fill their room, and a fifth moves all
      sent.Remove("totalWin");
      sent.Add("nextMode", 0);
    }
    ASSERT_TRUE(data().readChosen(kind, JSON{{"spinResult", sent}}));
    std::vector<double> values = data().paidCoins().scatterGold;
    double lit = paid["totalWin"][0].d();
    while (scene().spin().hasNextFreeSpin()) {
      data().InitFreeGameData(scene().spin().now_times);
      // The order matters: a later collector must find the values that an earlier one has already
      // gathered.
      for (const auto& [collector, givers] : data().coins().collections) {
        for (const int giver : givers) values[collector] += values[giver];
      }
      for (const SlotData::Prize& prize : scene().spin().slotdata.prize_list) {
        const auto cells = std::ranges::count_if(prize.pos, [](int symbol) { return symbol >= 0; });
        // A prize without a line pays the sum of the paid plate's coins once for each cell it
        // covers. A line pays from its symbol's row, where three cells take entry 2.
        if (prize.line < 0) lit += cells * data().paidCoins().total();
        else lit += scene().settings().paytable.at(prize.item)[cells - 1];
      }
    }
    // For this kind the coins themselves are paid, once, after the last collection.
    if (kind == 1) lit += std::reduce(values.begin(), values.end());
    ASSERT_EQ(lit, result["totalWin"][0].d());
    ASSERT_EQ(scene().spin().slotdata.addWin, lit);
    ASSERT_EQ(scene().spin().slotdata.totalWin, lit);
    if (!hasTotal) ASSERT_EQ(slot().ReturnDoubleBet(), lit) << "the stake of a double-up";
  }
}

TEST_F(IGTest, ALineBeyondTheLastIsTheLastAndOneOfWildsHasATextOfItsOwn) {
  data().ribbon_data = {{20}};
  read(JSON{{"plate", filledFrom(0)}, {"prizes", JSON::Parse(R"({"line": {"prizes": [[25, 20, 3, 10]]}})")}});
  const SlotData::Prize& prize = scene().spin().slotdata.prize_list.at(0);
  EXPECT_EQ(prize.line, 19);
  EXPECT_EQ(scene().effects().prizeText(prize), "pay_20 × 3:  10");
}

TEST_F(IGTest, AFullPlateEndsTheLockedGamesAndTheCounterDoesNotGiveThatAway) {
  data().ribbon_data = data().fg_ribbon_data = {{5}, {21}};
  const JSON results(0);
  // The second plate is full of coins, so the third must not be played although the reply speaks
  // of 6 games. The counter keeps showing 6, and the round ends with now_times at 2.
  for (const int strip : {0, 1, 0}) results.Add(JSON{{"plate", filledFrom(strip)}});
  const JSON free{{"times", 6}, {"type", 1}, {"results", results}};
  const JSON result{{"plate", filledFrom(0)}, {"totalWin", std::vector{1, 0}}, {"free", free}};
  scene().round().onReplay(JSON{{"gid", user().gid}, {"bet", bar().totalbet()}, {"spinResult", result}}, {});
  awaitFreeSpin(2);
  EXPECT_EQ(label("maxCount_lab"), "6");
  awaitBar(BarState::GAME_END);
  EXPECT_EQ(scene().spin().now_times, 2);
}

TEST_F(IGTest, AddedGamesAreNotToldBeforeTheirCoinsHaveLanded) {
  spin("free");
  await([&] { return shown("choice"); });
  pass(0.5);
  tap("option_0");
  awaitFreeSpin(1);
  EXPECT_THAT(label("msg_lab"), testing::EndsWith("1 / 1"));
  awaitFreeSpin(2);
  EXPECT_THAT(label("msg_lab"), testing::EndsWith("2 / 2"));
}

TEST_F(IGTest, APlateFullOfGoldTakesTheFirstKindAtOnce) {
  data().ribbon_data.assign(5, {21});
  spin("free");
  await([&] { return shown("choice"); });
  // Far shorter than the countdown of ten seconds, so the choice can't be the countdown's doing.
  pass(2);
  EXPECT_EQ(data().freeGameNum(), 0);
}

TEST_F(IGTest, TheMusicIsLowWhileASmallWinIsCounted) {
  const SoundSource& music = *shown("musicPlayer")->get<SoundSource>();
  const double volume = music.volume();
  // The count runs to its end in the first round and is stopped in the second; both ways must
  // bring back the full volume.
  for (const bool stops : {false, true}) {
    spin("lines");
    awaitBar(BarState::CAN_SKIP_ANI);
    pass(0.1);
    EXPECT_NEAR(music.volume(), 0.4 * volume, 1e-6);
    if (stops) bar().ClickStop();
    awaitBar(BarState::GAME_END);
    EXPECT_EQ(music.volume(), volume);
    takeWin();
  }
}

TEST_F(IGTest, LargeValuesAreShortened) {
  const std::pair<double, const char*> cases[] = {{9999, "9,999"}, {10000, "10K"}, {123456789, "123.46M"}};
  for (const auto& [value, text] : cases) EXPECT_EQ(SetScatterNum(value, scene().gameTexts()), text);
}

TEST_F(IGTest, TheCountdownWaitsForTheNetworkAndThenTakesTheThemesDefaultOnce) {
  spin("locked");
  await([&] { return shown("choice"); });
  EXPECT_THAT(label("countdown"), testing::HasSubstr(" 10 "));
  bar().ClickInfo();
  pass(5.5);
  EXPECT_TRUE(bar().infoIsOpen);
  pass(1);
  EXPECT_FALSE(bar().infoIsOpen) << "the countdown can't be seen behind the pay table";
  // Of the ten seconds 6.5 have passed. The five without a network must not count, or the time
  // would be up; 3.5 are left, which the label shows as 4.
  engine.device().setNetwork(false);
  pass(5);
  engine.device().setNetwork(true);
  EXPECT_THAT(label("countdown"), testing::HasSubstr(" 4 "));
  pass(4.8);
  EXPECT_TRUE(shown("taken"));
  // The default has been taken, so this tap must change nothing: the games still lock coins, and
  // there are two requests, one for the paid spin and one for the choice.
  tap("option_0");
  awaitFreeSpin(1);
  EXPECT_TRUE(data().locksCoins());
  EXPECT_EQ(spins(), 2);
}

TEST_F(IGTest, AutoSpinChoosesAsItWasToldWithoutACountdown) {
  next("free");
  bar().ClickAuto();
  bar().autoUI->ClickStart();
  bar().autoSpin().set(SlotButtonAuto::FreeChoiceBool, 1);
  bar().autoSpin().set(SlotButtonAuto::FreeChoiceIDX, 1);
  await([&] { return shown("choice"); });
  pass(2);
  EXPECT_EQ(data().freeGameNum(), 0);
}

TEST_F(IGTest, AReplayTakesTheRecordedKindAndLeavesNothingBehind) {
  spin("locked");
  await([&] { return shown("choice"); });
  pass(0.5);
  tap("option_1");
  takeWin();
  EXPECT_EQ(shownCoins(), 260);
  const JSON record{{"gid", user().gid}, {"bet", bar().totalbet()}, {"macNO", 4},
                    {"spinResult", data().spinCallBack_json["spinResult"]}};
  scene().round().onReplay(record, {});
  await([&] { return shown("specialLight"); });
  bar().clickReplayEntry();

  // The first replay was left in the middle, so parts that it failed to clear would be visible as
  // soon as the second begins.
  scene().round().onReplay(record, {});
  for (const char* part : {"specialLight", "topUpBG", "fgGoldObj1", "choice"}) EXPECT_FALSE(shown(part)) << part;
  awaitBar(BarState::GAME_END);
  EXPECT_EQ(bar().spin().totalwin, 1040);
  EXPECT_EQ(spins(), 2);
}

TEST_F(IGTest, TheCoinsOfTheLastPlateHaveTheirValuesOnReturn) {
  bar().SetBet(1);
  spin("loss");
  // The bar may still be idle from before the spin, so the start of the roll is awaited first;
  // otherwise the wait for IDLE could end at once.
  awaitBar(BarState::START_ROLL);
  awaitBar(BarState::IDLE);
  EXPECT_EQ(shownCoins(), 460);
  scene().EnterMac(bar().mac_no, 1, "", [](int, const JSON&) {}, true, false);
  pass(1);
  EXPECT_EQ(seen("slotGame.macHandler.entryMAC"), 2);
  EXPECT_EQ(shownCoins(), 460);
}

TEST_F(IGTest, AFreshMachineHasCoinsWithValuesButTooFewForAWin) {
  // Ribbons of nothing but coins would fill the whole plate, yet it must show five, one short of
  // the six that win. Each is worth at least ten line bets.
  data().ribbon_data.assign(5, {ig::scatterIDX});
  scene().EnterMac(bar().mac_no, 1, "", [](int, const JSON&) {}, true, false);
  pass(1);
  EXPECT_EQ(std::ranges::count(scene().plate().symbols(), ig::scatterIDX), 5);
  EXPECT_GE(shownCoins(), 5 * 10 * bar().lineBet());
}

TEST_F(IGTest, AChoiceThatBringsNoFreeGamesTakesTheErrorRoad) {
  int errors = 0;
  global().QOR->error_callback = [&] { ++errors; };
  Random random;
  JSON paid = rules.drawPaid(random);
  // Makes the choice open whatever plate was drawn. The reply to the choice is then the plain
  // "loss", which has no free games.
  paid.Set("nextMode", 1);
  orderWithoutItsFreeGames(paid);
  next("loss");
  bar().ClickSpin();
  await([&] { return shown("choice"); });
  pass(0.5);
  tap("option_0");
  await([&] { return errors == 1; });
  EXPECT_FALSE(shown("free_look"));
}

}  // namespace
