/*
 * Registers the two consoles, their lines and the draggable button under the names that layouts
 * use for them.
 */
#include "shell/console/console.h"

#include "shell/console/debug_console.h"
#include "shell/console/log_lines.h"
#include "shell/console/movable_button.h"

void registerConsole() {
  registerComponent<plain_console::DebugConsole>("PlainDebugConsole");
  registerComponent<timed_console::DebugConsole>("TimedDebugConsole");
  registerComponent<LogLines>("LogLines");
  registerComponent<MovableButton>("MovableButton");
}
