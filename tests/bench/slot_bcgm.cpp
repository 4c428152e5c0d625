// The busiest frames of BCGM, updated and drawn, beside the time they have at 60 frames a second: the win of a whole
// plate is celebrated while its 25 lines are lit in turn.
#include "tests/bench/support/machine_frames.h"

namespace {

void wholePlate(benchmark::State& state) { MachineFrames::measure(state, "1013", "wholePlate"); }
// No more frames than the count-up has.
BENCHMARK(wholePlate)->Name("slot_bcgm/plate")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_bcgm/plate/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
