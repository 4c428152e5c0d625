// The busiest frames of a card table, updated and drawn, beside the time they have at 30 frames a second: a card is
// bent open, and every area is full of chips.
#include "engine/drawing/bent_card.h"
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
    scene().controls().onClickBetOkEvent();
    await([&] { return shown("model"); });
    scene().show().setOtherGold({CardAreas::Count, {.total = 59'940, .bettors = std::vector<Amount>(6, 9990)}});
    BentCard& card = *shown("model")->get<BentCard>();
    for (auto _ : state) {
      engine.frame(1e-4);  // so short that the squeeze lasts
      card.setBend(0.6f);
      engine.screen().draw();
    }
  }
};

void fullTable(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  FullTable().measure(state);
}
BENCHMARK(fullTable)->Name("card_table/squeeze")->Iterations(450)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt30)->Name("card_table/squeeze/frame_at_30")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
