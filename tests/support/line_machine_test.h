// A machine of a game whose lines pay from both sides, and whose replies list their symbols.
#pragma once

#include "practice/files.h"
#include "slot/kit/slot_round.h"
#include "tests/support/machine_test.h"

// Gives results straight to the machine's parser, without a spin, and works out the wins again
// from the game's settings.
class LineMachineTest : public MachineTest {
protected:
  explicit LineMachineTest(const char* gameID) { sitDown(gameID); }

  JSON gameFile() const {
    return JSON::Parse(*practice::readFileBelow(sourceFolder() / "content" / scene().game_id, "game.json"));
  }
  // The counter is a local variable caught by reference, so the usual callback must be back before
  // this returns. Exactly one error counts as a refusal.
  bool isRefused(const JSON& result) const {
    int errors = 0;
    const auto usual = std::exchange(global().QOR->error_callback, [&] { ++errors; });
    parse(result);
    global().QOR->error_callback = usual;
    return errors == 1;
  }
  // Builds the record from a sample of the practice server and the bar's present total bet, so no
  // spin is requested.
  void replay(const std::string& sample) {
    const std::string game = "spins/" + scene().game_id;
    const JSON record{{"gid", user().gid}, {"bet", bar().totalbet()}, {"macNO", 4}};
    practice.with([&](practice::World& world) {
      record.Add("spinResult", world.replies.document(game, sample)["spinResult"]);
    });
    scene().round().onReplay(record, {});
  }

  // Each prize lights a run of its symbol and pays by the table, and all of them add up to the round's total.
  void expectAgreementOn(const JSON& result) const {
    SCOPED_TRACE(result.ToString());
    parse(result);
    double sum = checkedWinOf(scene().spin().slotdata);
    // The plate of each free round is read from the same slotdata, so its win has to be added
    // before the next one is loaded.
    for (int place = 0; place < result["free"]["results"].count(); ++place) {
      scene().data().InitFreeGameData(place);
      sum += checkedWinOf(scene().spin().slotdata);
    }
    EXPECT_EQ(scene().spin().now_times, scene().spin().total_times);
    EXPECT_EQ(scene().spin().slotdata.addWin, sum);
    EXPECT_EQ(scene().spin().slotdata.totalWin, sum);
  }

private:
  // Callers look at the plate or the error count right afterwards, so the callback has to run
  // within this call.
  void parse(const JSON& result) const {
    SpinParser& data = scene().data();
    data.spinCallBack(JSON{{"spinResult", result}}, [&] { data.InitMainData(1, result, {}); });
  }
  double checkedWinOf(const SlotData& plate) const {
    const GameSettings& game = scene().settings();
    const auto lines = static_cast<double>(game.lines.size());
    // A full plate pays its amount once for each line: 50 with 20 lines gives 1000.
    double win = plate.ap_list.empty() ? 0 : game.allPlate.at(plate.ap_list.front().item) * lines;
    for (const SlotData::Prize& prize : plate.prize_list) {
      // Already counted above, from ap_list.
      if (prize.type == allPlatePrize) continue;
      // Places that aren't lit hold -1. With symbol 5, the positions 5, 5, wild, -1, -1 give three
      // lit, which equals five less two; another symbol among them would break the equality. Three
      // lit read entry 2 of the paytable, and a negative line multiplies it by the number of
      // lines.
      const auto lit = std::ranges::count(prize.pos, prize.item) + std::ranges::count(prize.pos, game.wild);
      EXPECT_EQ(lit, std::ssize(prize.pos) - std::ranges::count(prize.pos, -1));
      EXPECT_EQ(prize.base_win, game.paytable.at(prize.item).at(lit - 1) * (prize.line < 0 ? lines : 1));
      win += prize.base_win;
    }
    return win;
  }
};
