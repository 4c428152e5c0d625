// A machine whose parser is fed without a spin: with rounds that the practice game draws, or with its samples, whole or
// spoilt. Samples can be replayed too.
#pragma once

#include "engine/base/log.h"
#include "engine/text/label.h"
#include "engine/time/random.h"
#include "practice/slots/catalogue.h"
#include "slot/kit/round/slot_round.h"
#include "tests/support/machine_test.h"

class DrawnRoundsTest : public MachineTest {
protected:
  // Calls `check` for each spin of each round, while that spin is the current one. The line bet is 1.
  void forDrawnSpins(int rounds, const std::function<void()>& check) {
    Random random;
    random.seed(1);
    std::vector<JSON> replies;
    practice.with([&](practice::World& world) {
      practice::SlotGame& game = *world.domain<practice::Catalogue>().rules(scene().game_id);
      while (std::ssize(replies) < rounds) replies.push_back(game.draw({.random = random}));
    });
    for (const JSON& reply : replies) {
      parse(reply);
      for (check(); scene().spin().hasNextFreeSpin() || scene().spin().pendingTimes > 0; check()) {
        scene().data().InitFreeGameData(scene().spin().now_times);
      }
      ASSERT_EQ(scene().spin().slotdata.addWin, scene().spin().slotdata.totalWin) << reply.ToString();
      ASSERT_FALSE(HasFailure()) << reply.ToString();
    }
  }

  // Each line prize lies on cells with its symbol or wilds, and pays what the table says.
  void expectLinesOnTheirSymbols(const SlotData& plate) const {
    const GameSettings& game = scene().settings();
    for (const SlotData::Prize& prize : plate.prize_list) {
      if (prize.line < 0) continue;
      EXPECT_EQ(std::ranges::count(prize.pos, prize.item) + std::ranges::count(prize.pos, game.wild), prize.count + 1);
      EXPECT_EQ(prize.final_win, game.paytable.at(prize.item)[prize.count] * prize.times);
    }
  }

  // The same; scatters and a whole plate pay by their tables too, and together they are the win of the plate.
  void expectPrizesByTheTables(const SlotData& plate) const {
    expectLinesOnTheirSymbols(plate);
    const GameSettings& game = scene().settings();
    double totalBets = plate.ap_list.empty() ? 0 : game.allPlate.at(plate.ap_list.front().item), lineBets = 0;
    for (const SlotData::Prize& prize : plate.prize_list) {
      if (prize.line >= 0) lineBets += prize.final_win;
      if (prize.line >= 0 || prize.type == allPlatePrize) continue;
      totalBets += game.paytable.at(prize.item).at(std::ranges::count(prize.pos, prize.item) - 1);
    }
    EXPECT_EQ(plate.mainWin, lineBets + totalBets * scene().data().line);
  }

  // Each way prize lights as many cells as its ways need, and each of them pays so many times what the table says.
  void expectWaysOnTheirCells(const SlotData& plate, int times = 1) const {
    const GameSettings& game = scene().settings();
    for (const SlotData::Prize& prize : plate.prize_list) {
      if (prize.ways == 0) continue;
      std::vector<int> lit(game.reels);
      for (int cell = 0; cell < game.cells(); ++cell) lit[cell % game.reels] += prize.pos[cell] >= 0;
      int ways = 1;
      for (int reel = 0; reel < prize.count; ++reel) ways *= lit[reel];
      EXPECT_EQ(prize.base_win, game.paytable.at(prize.item).at(prize.count - 1) * ways * times);
    }
  }

  // A sample of the game, to be spoilt by the test.
  JSON sample(const std::string& name) {
    JSON outcome = nullptr;
    practice.with([&](practice::World& world) { outcome = world.replies.document("spins/" + scene().game_id, name); });
    return JSON::Parse(outcome.ToString());
  }
  // As the reply to a spin with a line bet of 1.
  void parse(const JSON& outcome) const {
    SpinParser& data = scene().data();
    data.spinCallBack(outcome, [&] { data.InitMainData(1, outcome["spinResult"].json(), {}); });
  }
  bool takesErrorRoad(const JSON& outcome) {
    bool failed = false;
    const auto before = std::exchange(global().QOR->error_callback, [&] { failed = true; });
    parse(outcome);
    global().QOR->error_callback = before;
    return failed;
  }

  // The sample is sound, and is no longer with any one of these values in its plate.
  void expectPlatesRefused(const std::string& name, std::initializer_list<std::pair<const char*, const char*>> values) {
    EXPECT_FALSE(takesErrorRoad(sample(name)));
    for (const auto& [key, value] : values) {
      const JSON outcome = sample(name);
      outcome["spinResult"]["plate"].json().Set(key, JSON::Parse(joined("[", value, "]"))[0]);
      EXPECT_TRUE(takesErrorRoad(outcome)) << key << ": " << value;
    }
  }

  // Empty while it is not shown.
  std::string textOf(const char* label) const { return shown(label) ? shown(label)->get<Label>()->text() : ""; }

  void replay(const std::string& name) {
    const JSON record{{"gid", user().gid}, {"bet", bar().totalbet()}, {"macNO", bar().mac_no},
                      {"spinResult", sample(name)["spinResult"]}};
    scene().round().onReplay(record, {});
  }
};
