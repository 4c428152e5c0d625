/*
 * Registers components for layouts, each under a string equal to its class name. Layouts write
 * that string as a tag, as in `<UIButtonManager/>`, so when a class is renamed the string has to
 * stay or the layouts must change with it.
 */
#include "shell/ui/ui.h"

#include "shell/ui/msg.h"
#include "shell/ui/object_fade_in_fade_out.h"
#include "shell/ui/shaker.h"
#include "shell/ui/small_components.h"
#include "shell/ui/ui_button_manager.h"

void registerUi() {
  registerComponent<EquareUILable>("EquareUILable");
  registerComponent<MessageOnClick>("MessageOnClick");
  registerComponent<MessageOnPress>("MessageOnPress");
  registerComponent<ObjectFadeInFadeOut>("ObjectFadeInFadeOut");
  registerComponent<ObjectFollower>("ObjectFollower");
  registerComponent<Shaker>("Shaker");
  registerComponent<UIAnimatorControl>("UIAnimatorControl");
  registerComponent<UIButtonManager>("UIButtonManager");
  registerComponent<UIButtonType>("UIButtonType");
  registerComponent<UITavroEnableRestartTween>("UITavroEnableRestartTween");
  registerComponent<UpdateManager>("UpdateManager");
}
