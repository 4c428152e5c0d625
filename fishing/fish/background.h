// The floor of the sea. Each child of its node is one, named as the server names it; one is shown at a time.
#pragma once

#include "engine/layouts/component_class.h"

class FishingBGManager : public Component {
public:
  static void describe(ClassTable<FishingBGManager>& table) {
    table.operation("OnWaveStart", &FishingBGManager::OnWaveStart);
  }

  // A name that no floor has leaves the shown one.
  void SetTexture(const std::string& name) {
    if (name.empty() || !node().find(name)) return;
    for (Node* floor : node().children()) floor->setShown(floor->name() == name);
  }
  void SetNext(const std::string& name) { next_ = name; }
  void OnWaveStart() { SetTexture(next_); }  // called by the wave's clip while its foam hides the floor
  void SetMirror(bool onTop) { node().setAngle(onTop ? 180 : 0); }

private:
  std::string next_;
};
