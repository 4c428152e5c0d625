// The busiest frames of fishing, updated and drawn, beside the quarter of a frame that they may take: 80 fish in view,
// four guns firing, and a mega win; and the same guns with a bomb in the middle of a parade. The sea has been drawn
// before, as it has for a player: the first picture of a scene, with all its textures, belongs to the loading.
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

  void keepFiring(int frame) {
    for (int place = 0; place < 4 && frame % 10 == 0; ++place) {
      FishingPlayer& seat = fsm().seat(place);
      if (!seat.myPlayer.isMe) seat.Setup({{"gid", "guest"}, {"gold", 1000000}}, false);
      seat.Bet();
    }
  }

  // Ends in the frame in which the bomb goes off.
  void blowUpParade() {
    order({{"do", "wave"}});
    pass(16);
    engine.screen().draw();
    FishingFish& bomb = send({{"type", "I001"}, {"path", "L02"}, {"ago", 15}});
    order({{"do", "next"}, {"outcome", "catch"}});
    fsm().mySeat().SetLockFlipFlop();
    press(bomb.CenterPosition());
    release();
    await([this] { return shown("bomb"); }, 5);
  }

  bool open(benchmark::State& state) {
    if (engine.screen().open("", 1280, 720)) sitDown();
    else state.SkipWithError("no screen");
    return !state.error_occurred();
  }

  void drawFrame(int frame) {
    keepFiring(frame);
    engine.frame(frameLength);
    engine.screen().draw();
  }

  void measureMegaWin(benchmark::State& state) {
    if (!open(state)) return;
    stock();
    engine.screen().draw();
    for (int frame = 0; auto _ : state) {
      if (frame % 160 == 0) fsm().winLabels->show("MegaWin", {.win = 600, .bet = 10, .noBorrow = true});
      drawFrame(frame++);
    }
  }

  void measureBomb(benchmark::State& state) {
    if (!open(state)) return;
    blowUpParade();
    if (!shown("bomb")) return state.SkipWithError("the bomb has not gone off");
    for (int frame = 0; auto _ : state) drawFrame(frame++);
  }
};

template <void (Sea::*measure)(benchmark::State&)> void atSea(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  (Sea().*measure)(state);
}
constexpr auto unit = benchmark::kMillisecond;
// No more frames than the fish stay in view, and than the victims of the bomb are seen.
BENCHMARK(atSea<&Sea::measureMegaWin>)->Name("fishing/busiest")->Iterations(480)->Unit(unit)->UseRealTime();
BENCHMARK(quarterOfAFrame)->Name("fishing/busiest/quarter_of_a_frame")->Unit(unit)->UseRealTime();
BENCHMARK(atSea<&Sea::measureBomb>)->Name("fishing/bomb_in_parade")->Iterations(60)->Unit(unit)->UseRealTime();
BENCHMARK(quarterOfAFrame)->Name("fishing/bomb_in_parade/quarter_of_a_frame")->Unit(unit)->UseRealTime();

}  // namespace
