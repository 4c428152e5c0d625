// A player at a machine of a game with the ring bonus.
#pragma once

#include "practice/files.h"
#include "practice/slots/kit/ring_rules.h"
#include "slot/kit/ring/inner_reels.h"
#include "slot/kit/ring/ring_run.h"
#include "tests/support/drawn_rounds_test.h"

class RingMachineTest : public DrawnRoundsTest {
protected:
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
    scene().round().reports.add(watcher, [&](const RoundReport& report) {
      if (report.state == BarState::START_ROLL && begun++ > 0) note();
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

  void leaveReplayAndSitDown() {
    tap("replayBack_btn");
    pass(0.1);
    ASSERT_FALSE(bar().isReplay);
    scene().round().InitGameData(nullptr);
    scene().ML2MR(bar().mac_no, false, nullptr);
  }

  // Reads spins that the practice service has drawn, and holds each prize and each run against the game's tables.
  void expectAgreementWithTheService() {
    const auto file = practice::readFileBelow(sourceFolder() / "content" / scene().game_id, "game.json");
    const JSON game = JSON::Parse(*file);
    game["own"].json().Set("stickWeights", JSON::Parse("[1, 1]"));  // so that a short run has many bonuses
    game["own"].json().Set("allPlateOneIn", 10);
    const practice::RingRules rules(game);
    Random random;
    random.seed(1);
    SpinParser& data = scene().data();
    int runs = 0;
    for (int round = 0; round < 200 && !HasFailure(); ++round) {
      const JSON result = rules.draw(random);
      SCOPED_TRACE(result.ToString());
      parse(JSON{{"spinResult", result}});
      const SlotData& plate = scene().spin().slotdata;
      expectPrizesByTheTables(plate);
      for (int place = 0; place < data.bonusRounds(); ++place, ++runs) {
        const MaryData& run = data.InitBonusGameData(place);
        const auto matches = std::ranges::count(run.reels, run.id);
        ASSERT_EQ(run.win, matches == 0 ? 0 : matches * scene().settings().ring.pays[run.id] * data.line);
      }
      ASSERT_EQ(plate.addWin, plate.totalWin);
    }
    EXPECT_GT(runs, 50);
  }

  // Spoils the plate of a sample with a bonus, and then its rounds.
  void expectBrokenRepliesRefused(const std::string& name) {
    expectPlatesRefused(name, {{"sid", "9"}, {"reels", "[[1,2,3]]"}});
    const JSON outcome = sample(name);
    outcome["spinResult"]["bonus"].json().Set("prizes", JSON::Parse("[[[1,2,3],88,0,0,0,0]]"));
    EXPECT_TRUE(takesErrorRoad(outcome));
  }
};
