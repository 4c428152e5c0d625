// What every scene is to the loader: the component on the outermost node of its layout, which has the tag "SCENEROOT".
//
// A scene prepares itself behind the loading screen. It reports how far it is with `global().setLoadingValue`: 0.3,
// 0.6 and at last 1, which lets the screen close. When the next scene takes over, it ends whatever it has begun
// elsewhere.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/json/json.h"

class SceneRoot : public Component {
public:
  static void describe(ClassTable<SceneRoot>& table) { table.field("show_Container", &SceneRoot::show_Container); }

  Ref<Node> show_Container;  // holds all that the scene shows

  // Makes the scene ready. `arg` is what the load was given for it; there may be no document.
  virtual Routine Prepare(std::string preScene, JSON arg) = 0;
  // Called just before the scene is destroyed.
  virtual void OnRelease(const std::string& nextScene) = 0;
};
