// The busiest frames of DZ, updated and drawn, beside the time they have at 60 frames a second: the wins of three
// respins are celebrated over the machine.
#include "tests/bench/support/machine_frames.h"

namespace {

void bigWin(benchmark::State& state) { MachineFrames::measure(state, "1011", "respins"); }
// No more frames than the count-up has.
BENCHMARK(bigWin)->Name("slot_dz/big")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_dz/big/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
