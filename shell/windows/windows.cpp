/*
 * Makes the components of the windows available by name; layouts can use these names only once
 * `registerWindows` has run, and a string changed here has to change in the layouts too.
 */
#include "shell/windows/windows.h"

#include "shell/windows/dimmer.h"
#include "shell/windows/faces_player.h"
#include "shell/windows/message_box.h"
#include "shell/windows/notice.h"
#include "shell/windows/upright_shape.h"
#include "shell/windows/window_base.h"
#include "shell/windows/window_manager.h"

void registerWindows() {
  registerComponent<Dimmer>("Dimmer");
  registerComponent<FacesPlayer>("FacesPlayer");
  registerComponent<MessageBox>("MessageBox");
  registerComponent<Notice>("Notice");
  registerComponent<UprightShape>("UprightShape");
  registerComponent<Window>("Window");
  registerComponent<WindowBase>("WindowBase");
  registerComponent<WindowManager>("WindowManager");
}
