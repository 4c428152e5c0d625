// The busiest frames of KSJ, updated and drawn, beside the time they have at 60 frames a second: a super win is
// celebrated over the machine while its prizes are lit in turn.
#include "tests/bench/support/machine_frames.h"

namespace {

void superWin(benchmark::State& state) { MachineFrames::measure(state, "1009", "super"); }
// No more frames than the count-up has.
BENCHMARK(superWin)->Name("slot_ksj/super")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_ksj/super/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
