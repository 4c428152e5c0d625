/*
 * Waits for two calls of `GlobalDone`, in whatever order they come, and then loads the login
 * scene. `fail` shows a text instead and ends the client.
 */
#include "shell/root/boot_ui.h"

#include "engine/engine.h"
#include "engine/text/label.h"
#include "shell/root/global.h"
#include "shell/root/language_manager.h"
#include "shell/scenes/scene_loader.h"

void BootUI::describe(ClassTable<BootUI>& table) {
  table.base<SceneRoot>()
      .field("makeDynamicFontLabel", &BootUI::makeDynamicFontLabel_)
      .field("mistake_lab", &BootUI::mistake_lab_)
      .operation("GlobalDone", &BootUI::GlobalDone);
}

void BootUI::GlobalDone() {
  makeDynamicFontLabel_->setText(global().lanManager.getDynamicFontAssets());
  // Goes from 2 to 1 to 0, so only the second call loads the scene; later ones make it negative
  // and do nothing.
  if (--awaited_ == 0) GoGate();
}

void BootUI::GoGate() {
  SceneLoader::Load(SceneConfig::AUTH, JSON{{"version", global().version}, {"platform", global().platform}}, true);
}

void BootUI::fail(const std::string& mistake) {
  mistake_lab_->setText(mistake);
  // Leaves five seconds to read the text.
  after(5, [] { engine().quit(1); });
}

Routine BootUI::Prepare(std::string, JSON) {
  GlobalDone();
  co_return;
}
