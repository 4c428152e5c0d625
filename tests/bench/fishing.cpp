// The busiest frames of fishing, updated and drawn, beside the time they have at 60 frames a second: 80 fish in view,
// four guns firing, and a mega win.
#include "fishing/common/win_labels.h"
#include "tests/bench/support/frame_at_60.h"
#include "tests/support/fishing_test.h"

namespace {

struct Sea : FishingTest {
  void TestBody() override {}

  void stock() {
    for (const char* path : {"L01", "L02", "L03", "L04", "L07"}) {
      send({{"type", "F01"}, {"path", path}, {"formation", "fn001"}, {"count", 11}, {"speed", 1}, {"ago", 30}});
    }
    for (const char* kind : {"F03", "F05", "F06", "F07", "F08"}) {
      send({{"type", kind}, {"path", "L08"}, {"formation", "fn004"}, {"count", 5}, {"speed", 1}, {"ago", 30}});
    }
  }

  void keepBusy(int frame) {
    for (int place = 0; place < 4 && frame % 10 == 0; ++place) {
      FishingPlayer& seat = fsm().seat(place);
      if (!seat.myPlayer.isMe) seat.Setup({{"gid", "guest"}, {"gold", 1000000}}, false);
      seat.Bet();
    }
    if (frame % 160 == 0) fsm().winLabels->show("MegaWin", {.win = 600, .bet = 10, .noBorrow = true});
  }

  void measure(benchmark::State& state) {
    if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
    sitDown();
    stock();
    int frame = 0;
    for (auto _ : state) {
      keepBusy(frame++);
      engine.frame(frameLength);
      engine.screen().draw();
    }
  }
};

void busiestSea(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  Sea().measure(state);
}
// No more frames than the fish stay in view.
BENCHMARK(busiestSea)->Name("fishing/busiest")->Iterations(480)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(frameAt60)->Name("fishing/busiest/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
