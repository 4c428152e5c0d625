// The busiest frames of party animal, updated and drawn: the wheel turns under confetti and the card of a grand slam.
#include "tests/bench/support/frame_at_30.h"
#include "tests/table_games/party_animal/party_test.h"

namespace {

struct Party : PartyTest {
  void TestBody() override {}

  void measure(benchmark::State& state) {
    if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
    next("grandSlam");
    await([&] { return shown("specialCard"); });
    engine.screen().draw();
    for (auto _ : state) {
      engine.frame(slowFrameLength);
      engine.screen().draw();
    }
  }
};

void grandSlam(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  Party().measure(state);
}
BENCHMARK(grandSlam)->Name("party_animal/show")->Iterations(90)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt30)->Name("party_animal/show/frame_at_30")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
