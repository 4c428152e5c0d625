// A machine whose parser is fed with rounds that the practice game draws, without playing them.
#pragma once

#include "engine/time/random.h"
#include "practice/slots/catalogue.h"
#include "slot/kit/slot_round.h"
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
    SpinParser& data = scene().data();
    for (const JSON& reply : replies) {
      data.spinCallBack(reply, [&] { data.InitMainData(1, reply["spinResult"].json(), {}); });
      for (check(); scene().spin().now_times < scene().spin().total_times; check()) {
        data.InitFreeGameData(scene().spin().now_times);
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
      EXPECT_EQ(prize.base_win, game.paytable.at(prize.item)[prize.count] * prize.times);
    }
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
    return outcome;
  }
  bool takesErrorRoad(const JSON& outcome) {
    bool failed = false;
    const auto before = std::exchange(global().QOR->error_callback, [&] { failed = true; });
    SpinParser& data = scene().data();
    data.spinCallBack(outcome, [&] { data.InitMainData(1, outcome["spinResult"].json(), {}); });
    global().QOR->error_callback = before;
    return failed;
  }

  void replay(const std::string& name) {
    const JSON record{{"gid", user().gid}, {"bet", bar().totalbet()}, {"spinResult", sample(name)["spinResult"]}};
    scene().round().onReplay(record, {});
  }
};
