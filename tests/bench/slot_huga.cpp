// The busiest frames of HUGA, updated and drawn, beside the time they have at 60 frames a second: the banner of a
// big win stands in its rain of coins.
#include "tests/bench/support/machine_frames.h"

namespace {

void bigWin(benchmark::State& state) { MachineFrames::measure(state, "1502", "big"); }
BENCHMARK(bigWin)->Name("slot_huga/big")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_huga/big/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
