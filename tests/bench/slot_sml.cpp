// The busiest frames of SML, updated and drawn, beside the time they have at 60 frames a second: a light leaves for
// each of twenty stops, on both rings.
#include "slot_games/sml/scene.h"
#include "tests/bench/support/machine_frames.h"

namespace {

struct BoardFrames : MachineFrames {
  void measure(benchmark::State& state) {
    if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
    sitDown("1020");
    auto& game = dynamic_cast<SML_SSManager&>(scene());
    game.bet->AllInBet();
    spin("twentyStops");
    await([&] { return game.lightManager->win > 0; });
    for (auto _ : state) {
      engine.frame(frameLength);
      engine.screen().draw();
    }
  }
};

void extraLights(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  BoardFrames().measure(state);
}
BENCHMARK(extraLights)->Name("slot_sml/lights")->Iterations(200)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_sml/lights/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
