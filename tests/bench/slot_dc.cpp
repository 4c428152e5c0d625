// The busiest frames of DC, updated and drawn, beside the time they have at 60 frames a second: the win of a cascade is
// celebrated over the running water while its prizes are lit in turn.
#include "tests/bench/support/machine_frames.h"

namespace {

void cascade(benchmark::State& state) { MachineFrames::measure(state, "1010", "cascade"); }
// No more frames than the count-up has.
BENCHMARK(cascade)->Name("slot_dc/cascade")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_dc/cascade/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
