// The busiest frames of XX, updated and drawn, beside the time they have at 60 frames a second: a super win is
// celebrated over the machine while its prizes are lit in turn.
#include "tests/bench/support/frame_at_60.h"
#include "tests/support/machine_test.h"

namespace {

struct Machine : MachineTest {
  void TestBody() override {}

  void measure(benchmark::State& state) {
    if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
    sitDown("1000");
    next("super");
    bar().ClickSpin();
    awaitBar(BarState::CAN_SKIP_ANI);
    const auto frame = [this] {
      engine.frame(frameLength);
      engine.screen().draw();
    };
    for (int i = 0; i < 180; ++i) frame();  // until the air is full
    for (auto _ : state) frame();
  }
};

void superWin(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  Machine().measure(state);
}
// No more frames than the count-up has.
BENCHMARK(superWin)->Name("slot_xx/super")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_xx/super/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
