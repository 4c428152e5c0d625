// The lobby's busiest frame, beside the time it has at 30 frames a second: all slot games are open, their jackpots run,
// and the row of cards is in motion. It is drawn as well: where there is no graphics card, by the processor.
#include <benchmark/benchmark.h>

#include "tests/bench/support/frame_at_30.h"
#include "tests/lobby/in_the_lobby.h"

namespace {

struct BusyLobby : InTheLobby {
  void TestBody() override {}

  void measure(benchmark::State& state) {
    if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
    for (const auto& [id, game] : slot().slots_data) openGame(id);
    rebuild();
    ScrollView& row = *shown("cards")->get<ScrollView>();
    const auto frame = [&] {
      row.setOffset(std::fmod(row.offset() + 40, row.range().to));
      engine.frame(slowFrameLength);
      engine.screen().draw();
    };
    for (int i = 0; i < 180; ++i) frame();  // until every card was seen
    for (auto _ : state) frame();
  }
};

void scrolling(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  BusyLobby().measure(state);
}
// Few enough that the player is not sent away for being idle.
BENCHMARK(scrolling)->Name("lobby/scrolling")->Iterations(600)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt30)->Name("lobby/scrolling/frame_at_30")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
