// The busiest frames of SBHZ, updated and drawn, beside the time they have at 60 frames a second: a large win is
// celebrated in free games, over two locked reels.
#include "tests/bench/support/machine_frames.h"

namespace {

void lockedWin(benchmark::State& state) { MachineFrames::measure(state, "1022", "free", 0, 3); }
// No more frames than the count-up has.
BENCHMARK(lockedWin)->Name("slot_sbhz/locked")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_sbhz/locked/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
