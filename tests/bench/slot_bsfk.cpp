// The busiest frames of BSFK, updated and drawn, beside the time they have at 60 frames a second: a big win is
// celebrated over the machine while its card counts along.
#include "tests/bench/support/machine_frames.h"

namespace {

void bigWin(benchmark::State& state) { MachineFrames::measure(state, "1021", "bonus"); }
// No more frames than the count-up has.
BENCHMARK(bigWin)->Name("slot_bsfk/big")->Iterations(200)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_bsfk/big/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
