// The busiest frames of PK5 and ATT, updated and drawn, beside the time they have at 60 frames a second: a top hand is
// celebrated over the lit board.
#include "tests/bench/support/frame_at_60.h"
#include "tests/support/poker_test.h"

namespace {

struct HandFrames : PokerTest {
  void TestBody() override {}

  void measure(benchmark::State& state, const char* gameID, const char* sample) {
    if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
    sitDown(gameID);
    deal(sample);
    poker().draw().secondSpin();
    awaitBar(BarState::CAN_SKIP_ANI);
    pass(3);  // until the air is full
    for (auto _ : state) {
      engine.frame(frameLength);
      engine.screen().draw();
    }
  }
};

void topHand(benchmark::State& state, const char* gameID, const char* sample) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  HandFrames().measure(state, gameID, sample);
}
void royalFlush(benchmark::State& state) { topHand(state, "1023", "royal"); }
void fiveOfAKind(benchmark::State& state) { topHand(state, "1025", "five"); }

// No more frames than the count-up has.
BENCHMARK(royalFlush)->Name("slot_pk5/royal")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(frameAt60)->Name("slot_pk5/royal/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(fiveOfAKind)->Name("slot_att/five")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(frameAt60)->Name("slot_att/five/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
