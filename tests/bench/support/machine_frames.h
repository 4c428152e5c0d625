// The frames of a slot machine while the win of a sample is celebrated over it, updated and drawn.
#pragma once

#include "tests/bench/support/frame_at_60.h"
#include "tests/support/machine_test.h"

struct MachineFrames : MachineTest {
  void TestBody() override {}

  // `freeSpin` is the number of the one whose win it is; 0 for the spin that was paid for.
  static void measure(benchmark::State& state, const char* gameID, const char* sample, int betLevel = 0,
                      int freeSpin = 0) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    MachineFrames().play(state, gameID, sample, betLevel, freeSpin);
  }

private:
  void play(benchmark::State& state, const char* gameID, const char* sample, int betLevel, int freeSpin) {
    if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
    sitDown(gameID);
    bar().SetBet(betLevel);
    next(sample);
    bar().ClickSpin();
    if (freeSpin > 0) awaitFreeSpin(freeSpin);
    awaitBar(BarState::CAN_SKIP_ANI);
    const auto frame = [this] {
      engine.frame(frameLength);
      engine.screen().draw();
    };
    for (int i = 0; i < 180; ++i) frame();  // until the air is full
    for (auto _ : state) frame();
  }
};
