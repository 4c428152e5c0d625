// The busiest frame of each dice table, beside the time it has at 30 frames a second: the dice lie open on a triple,
// its effect runs, and the board is full of chips.
#include <benchmark/benchmark.h>

#include "tests/bench/support/frame_at_30.h"
#include "tests/table_games/dice/at_the_dice_table.h"

namespace {

struct BusyTable : AtTheDiceTable {
  explicit BusyTable(const DiceGameNames& names) : AtTheDiceTable(names) {}
  void TestBody() override {}

  void measure(benchmark::State& state, const char* effect) {
    if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
    enterGame();
    sitDown();
    awaitFreshBetting();
    bet100();
    next("1 1 1");
    awaitShown(effect);
    engine.screen().draw();
    for (auto _ : state) {
      engine.frame(slowFrameLength);
      engine.screen().draw();
    }
  }
};

void triple(benchmark::State& state, const DiceGameNames& names, const char* effect) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  BusyTable(names).measure(state, effect);
}

// As many frames as the effect lasts.
void aSecond(benchmark::internal::Benchmark* one) { one->Iterations(30)->Unit(benchmark::kMillisecond)->UseRealTime(); }

BENCHMARK_CAPTURE(triple, sicbo, sicboNames, "shineTexture_obj")->Name("sicbo/triple")->Apply(aSecond);
BENCHMARK(frameAt30)->Name("sicbo/triple/frame_at_30")->Apply(aSecond);
BENCHMARK_CAPTURE(triple, klaklouk, klaKloukNames, "diceShow")->Name("klaklouk/triple")->Apply(aSecond);
BENCHMARK(frameAt30)->Name("klaklouk/triple/frame_at_30")->Apply(aSecond);

}  // namespace
