// The ring bonus, and the rest that QOR_ has of its own, at a machine.
#include "tests/support/machine_test.h"

#include "slot/kit/reel.h"
#include "slot/kit/ring/inner_reels.h"
#include "slot/kit/ring/ring_run.h"
#include "slot/kit/slot_round.h"
#include "slot/kit/slot_sounds.h"

using testing::ElementsAre;

namespace {

class RingBonusTest : public MachineTest {
protected:
  RingBonusTest() { sitDown("1002"); }

  std::string label(const char* name) const { return shown(name) ? shown(name)->get<Label>()->text() : "(hidden)"; }
  std::string money(double amount) const { return formatNumber(amount, SlotGameData::totalwinFormat()); }
  const InnerReels& inner() const { return *scene().node().getInDescendants<InnerReels>(); }
  int litId() const { return scene().settings().ring.cells[scene().node().getInDescendants<RingRun>()->cell()]; }

  // Plays the ring in frames of that length. Gives for each round the id under the light and the inner symbols.
  std::vector<std::string> watchRounds(double frameSeconds, bool stops) {
    std::vector<std::string> rounds;
    int begun = 0;
    struct : Tracked {
    } watcher;
    const auto note = [&] {
      rounds.push_back(std::to_string(litId()) + ":");
      for (const int symbol : inner().symbols()) rounds.back() += std::to_string(symbol);
    };
    scene().round().reports.add(watcher, [&](const JSON& record) {
      if (record["state"].str() == "START_ROLL" && begun++ > 0) note();
    });
    for (double waited = 0; waited < 60 && !shown("youwin_tab"); waited += frameSeconds) {
      if (stops) bar().ClickStop();
      engine.frame(frameSeconds);
    }
    note();
    return rounds;
  }
  void awaitRing() {
    await([&] { return shown("ring_screen") != nullptr; });
  }
};

TEST_F(RingBonusTest, NeitherLongFramesNorStopsChangeItsRoundsOrItsNumbers) {
  for (const auto& [frameSeconds, stops] : {std::pair{0.25, false}, std::pair{1.0 / 30, true}}) {
    spin("bonus");
    awaitRing();
    const JSON::Value& total = scene().data().spinCallBack_json["spinResult"]["totalWin"];
    const double plateWin = total[0].d() * bar().lineBet(), win = plateWin + total[1].d() * bar().totalbet();
    EXPECT_EQ(label("win_lab"), money(plateWin));
    EXPECT_EQ(label("time_lab"), "2");
    EXPECT_THAT(watchRounds(frameSeconds, stops), ElementsAre("3:0572", "88:1462", "5:5257", "88:3306"));
    EXPECT_EQ(label("youwin_lab"), money(win));
    EXPECT_EQ(label("time_lab"), "0");
    takeWin();
  }
}

TEST_F(RingBonusTest, TheBoardLeavesTheJackpotOut) {
  spin("bonusPot");
  await([&] { return shown("youwin_tab") != nullptr; });
  const JSON::Value& total = scene().data().spinCallBack_json["spinResult"]["totalWin"];
  EXPECT_EQ(label("youwin_lab"), money(total[0].d() * bar().lineBet()));
}

TEST_F(RingBonusTest, AfterAReplayLeftInMidRunABonusStartsClean) {
  spin("bonusFours");
  awaitBar(BarState::START_ROLL);
  const JSON record{{"gid", user().gid}, {"bet", bar().totalbet()}, {"macNO", bar().mac_no},
                    {"spinResult", scene().data().spinCallBack_json["spinResult"]}};
  takeWin();
  scene().round().onReplay(record, {});
  awaitRing();
  await([&] { return !inner().isAtRest(); });
  pass(1);
  bar().clickReplayExit();

  bar().isReplay = false;
  scene().round().InitGameData(nullptr);
  scene().ML2MR(bar().mac_no, false, nullptr);
  EXPECT_FALSE(shown("ring_screen"));
  EXPECT_TRUE(shown("machine"));
  spin("exitAtOnce");
  awaitRing();
  EXPECT_TRUE(inner().isAtRest());
  EXPECT_THAT(watchRounds(1.0 / 30, false), ElementsAre("88:1462"));
  takeWin();
  expectLedgerShown();
}

TEST_F(RingBonusTest, AnEarlyStopLandsCellAfterCellWithOneSound) {
  std::vector<std::string> sounds;
  scene().sounds().begins.add([&](const std::string& name) { sounds.push_back(name); });
  spin("loss");
  awaitBar(BarState::CAN_SKIP_ROLL);
  bar().ClickStop();
  await([&] { return shown("reel_4")->get<Reel>()->isAtRest(); });
  EXPECT_FALSE(shown("reel_10")->get<Reel>()->isAtRest());  // which the plan stops long before
  awaitBar(BarState::IDLE);
  EXPECT_THAT(sounds, ElementsAre("spin_0", "all_stop"));
}

TEST_F(RingBonusTest, EveryShowLightsEachPrizeBeforeItEndsByItself) {
  for (int round = 0; round < 2; ++round) {
    std::set<std::string> texts;
    spin("lines");
    awaitBar(BarState::CAN_SKIP_ANI);
    await([&] {
      texts.insert(label("equation_lab"));
      return bar().state() == BarState::GAME_END;
    });
    EXPECT_EQ(texts.size(), 3);
    takeWin();
  }
}

}  // namespace
