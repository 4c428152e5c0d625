/*
 * Adds the time switch to the console that keeps the time apart. The choice is read from the
 * device's settings at creation; each change is stored, marked on the button and followed by a
 * refill.
 */
#include "shell/console/debug_console.h"

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/widgets/button.h"

namespace timed_console {

constexpr const char* timeKey = "DebugConsole-Time";

void DebugConsole::describe(ClassTable<DebugConsole>& table) {
  table.base<LogConsole>().field("time_btn", &DebugConsole::time_btn_);
}

void DebugConsole::created() {
  LogConsole::created();
  showtime_ = engine().settings().whole(timeKey, 1) == 1;
  time_btn_->node().show();
  time_btn_->click.code = [this] { setShowtime(!showtime_); };
  mark(*time_btn_, showtime_);
}

void DebugConsole::setShowtime(bool show) {
  showtime_ = show;
  engine().settings().set(timeKey, show ? 1 : 0);
  mark(*time_btn_, show);
  // Rows on the screen hold finished text, so they have to be written anew.
  refill();
}

}  // namespace timed_console
