// A frame with the console open on all the lines that it keeps while another one arrives, beside the time it has at 60
// frames a second.
#include "engine/base/log.h"
#include "engine/base/places.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "shell/console/log_console.h"
#include "shell/root/qor_tool.h"
#include "shell/shell.h"
#include "showroom/showroom.h"
#include "tests/bench/support/frame_at_60.h"

namespace {

void console(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  Engine engine;
  if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
  engine.content().load(QORTool::app, sourceFolder() / "content/app", Sharing::Common);
  engine.content().load("samples", sourceFolder() / "showroom/content/samples");
  registerShell();
  registerShowroom();
  loadLayout(engine.stage().persistent(), "root", QORTool::app);
  auto& log = *loadLayout(engine.stage().scene(), "console", "samples").getInDescendants<LogConsole>();
  for (std::size_t i = 0; i < LogConsole::most; ++i) logInfo("line ", i, " of the log, as long as most of them are");
  log.setOpen(true);

  int line = 0;
  const auto draw = [&] {
    logInfo("line ", ++line, " since the console was opened");
    engine.frame(frameLength);
    engine.screen().draw();
  };
  while (line < 20) draw();  // the driver compiles its shaders
  for (auto _ : state) draw();
}
BENCHMARK(console)->Name("console/open")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(frameAt60)->Name("console/open/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
