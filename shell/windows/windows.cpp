#include "shell/windows/windows.h"

#include "shell/windows/window_manager.h"

void registerWindows() {
  registerComponent<Window>("Window");
  registerComponent<WindowManager>("WindowManager");
}
