/*
 * Brings up the shell in a fixed order: component classes first, then the content, then the
 * layouts that need both. The root goes under the persistent node of the stage and the boot screen
 * under the scene node, and the caller gets the global object back.
 */
#include "shell/shell.h"

#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "shell/animation/animation.h"
#include "shell/common/common.h"
#include "shell/console/console.h"
#include "shell/effects/effects.h"
#include "shell/lights/lights.h"
#include "shell/media/media.h"
#include "shell/numbers/numbers.h"
#include "shell/root/boot_ui.h"
#include "shell/root/global.h"
#include "shell/root/label_switch_lang.h"
#include "shell/root/qor_tool.h"
#include "shell/scenes/lamp_ring.h"
#include "shell/scenes/scene_change_texture.h"
#include "shell/scenes/scene_loader.h"
#include "shell/scenes/wide_scene.h"
#include "shell/services/services.h"
#include "shell/ui/ui.h"
#include "shell/widgets/widgets.h"
#include "shell/windows/windows.h"

// Groups with a registering function of their own are called first; the classes after them are
// registered here one by one. A new component must be added to its group or to this list before
// layouts can name it.
void registerShell() {
  registerAnimation();
  registerLights();
  registerMedia();
  registerUi();
  registerWindows();
  registerListWidgets();
  registerCommon();
  registerConsole();
  registerNumbers();
  registerServices();
  registerEffects();
  registerComponent<Global>("Global");
  registerComponent<SceneChangeTexture>("SceneChangeTexture");
  registerComponent<BootUI>("BootUI");
  registerComponent<UILabelSwitchLang>("UILabelSwitchLang");
  registerComponent<LampRing>("LampRing");
  registerComponent<Floating>("Floating");
  registerComponent<WideScene>("WideScene");
}

Global& startShell(const std::filesystem::path& app) {
  registerShell();
  // Both layouts below are looked up under QORTool::app, so the content has to be loaded under
  // that name before them.
  engine().content().load(QORTool::app, app, Sharing::Common);
  // The root comes before the boot screen, so that the screen finds it in place.
  loadLayout(engine().stage().persistent(), "root", QORTool::app);
  loadLayout(engine().stage().scene(), SceneConfig::BOOT, QORTool::app);
  return global();
}
