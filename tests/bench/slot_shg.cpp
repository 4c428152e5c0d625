// The busiest frames of SHG, updated and drawn, beside the time they have at 60 frames a second: the win of a whole
// plate is celebrated over its picture and fifteen lit cells.
#include "tests/bench/support/machine_frames.h"

namespace {

void wholePlate(benchmark::State& state) { MachineFrames::measure(state, "1008", "allPlate"); }
// No more frames than the count-up has.
BENCHMARK(wholePlate)->Name("slot_shg/plate")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_shg/plate/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
