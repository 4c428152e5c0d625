// The busiest frames of HTW, updated and drawn, beside the time they have at 60 frames a second: the trident throws
// lightning under the celebration of a free game's win, while its prizes are lit in turn.
#include "tests/bench/support/machine_frames.h"

namespace {

void storm(benchmark::State& state) { MachineFrames::measure(state, "1015", "storm", 0, 3); }
// No more frames than the count-up has.
BENCHMARK(storm)->Name("slot_htw/storm")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_htw/storm/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
