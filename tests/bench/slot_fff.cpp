// The busiest frames of FFF, updated and drawn, beside the time they have at 60 frames a second: a super win is
// celebrated over the overlay of three jokers.
#include "tests/bench/support/machine_frames.h"

namespace {

void superWin(benchmark::State& state) { MachineFrames::measure(state, "1004", "jokers"); }
// No more frames than the count-up has.
BENCHMARK(superWin)->Name("slot_fff/super")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_fff/super/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
