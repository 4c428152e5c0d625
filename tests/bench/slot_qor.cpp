// The busiest frames of QOR_, updated and drawn, beside the time they have at 60 frames a second: a mega win is
// celebrated over the machine while its prizes are lit in turn.
#include "tests/bench/support/machine_frames.h"

namespace {

void megaWin(benchmark::State& state) { MachineFrames::measure(state, "1002", "allPlateLines"); }
// No more frames than the count-up has.
BENCHMARK(megaWin)->Name("slot_qor/mega")->Iterations(360)->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("slot_qor/mega/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
