// The busiest frames of a card table, updated and drawn, beside the time they have at 30 frames a second: betting is
// open, and every area is full of chips.
#include "table_games/cards/card_show.h"
#include "tests/bench/support/frame_at_30.h"
#include "tests/support/card_table_test.h"

namespace {

struct FullTable : CardTableTest {
  void TestBody() override {}

  void measure(benchmark::State& state) {
    if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
    enter(baccaratGame);
    sitDown("A");
    awaitOpening();
    for (int area = 0; area < CardAreas::Count; ++area) {
      if (area != CardAreas::Banker) scene().controls().onClickTableBet(area);
    }
    const CardTableBets crowd(CardAreas::Count, {.total = 59'940, .bettors = std::vector<Amount>(6, 9990)});
    for (auto _ : state) {
      scene().show().setOtherGold(crowd);
      engine.frame(1.0 / 30);
      engine.screen().draw();
    }
  }
};

void fullTable(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  FullTable().measure(state);
}
// No more frames than a betting time has.
BENCHMARK(fullTable)->Name("card_table/betting")->Iterations(450)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt30)->Name("card_table/betting/frame_at_30")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
