// Whole frames of the client, drawn, beside the time that each may take at 60 frames a second.
#include "engine/base/log.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "shell/console/log_console.h"
#include "shell/root/qor_tool.h"
#include "shell/shell.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <thread>

namespace {

constexpr double frameTime = 1.0 / 60;

// The console is open on all the lines that it keeps, and another one arrives in each frame.
void console(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  Engine engine;
  if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
  engine.content().load(QORTool::app, SOURCE_DIR "/content/app", Sharing::Common);
  engine.content().load("samples", SOURCE_DIR "/content/samples");
  registerShell();
  loadLayout(engine.stage().persistent(), "root", QORTool::app);
  auto& log = *loadLayout(engine.stage().scene(), "console", "samples").getInDescendants<LogConsole>();
  for (std::size_t i = 0; i < LogConsole::most; ++i) logInfo("line ", i, " of the log, as long as most of them are");
  log.setOpen(true);

  int line = 0;
  const auto draw = [&] {
    logInfo("line ", ++line, " since the console was opened");
    engine.frame(frameTime);
    engine.screen().draw();
  };
  while (line < 20) draw();  // the driver compiles its shaders
  for (auto _ : state) draw();
}
BENCHMARK(console)->Name("frames/console")->UseRealTime();

void sixtyASecond(benchmark::State& state) {
  for (auto _ : state) std::this_thread::sleep_for(std::chrono::duration<double>(frameTime));
}
BENCHMARK(sixtyASecond)->Name("frames/console/60_a_second")->UseRealTime();

}  // namespace
