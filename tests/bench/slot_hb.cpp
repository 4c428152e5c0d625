// The busiest frames of HB, updated and drawn, beside the time they have at 60 frames a second: three reels burn under the
// celebration of their win while its prizes are lit in turn.
#include "tests/bench/support/machine_frames.h"

namespace {

void largeGrow(benchmark::State& state) { MachineFrames::measure(state, "1014", "growLarge"); }
// No more frames than the count-up has.
BENCHMARK(largeGrow)->Name("slot_hb/grow")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_hb/grow/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
