// The busiest frames of GB, updated and drawn, beside the time they have at 60 frames a second: a big win is
// celebrated over the machine while its prizes are lit in turn.
#include "tests/bench/support/machine_frames.h"

namespace {

void bigWin(benchmark::State& state) { MachineFrames::measure(state, "1005", "big"); }
// No more frames than the count-up has.
BENCHMARK(bigWin)->Name("slot_gb/big")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_gb/big/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
