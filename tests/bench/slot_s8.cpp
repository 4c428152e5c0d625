// The busiest frames of S8, updated and drawn, beside the time they have at 60 frames a second: a super win is
// celebrated while all 36 cells pulse behind their lines.
#include "tests/bench/support/machine_frames.h"

namespace {

void superWin(benchmark::State& state) { MachineFrames::measure(state, "1019", "fourWhole"); }
// No more frames than the count-up has.
BENCHMARK(superWin)->Name("slot_s8/super")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_s8/super/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
