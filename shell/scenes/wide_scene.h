// For what is painted wider than the design: while it is seen, the backdrop leaves both sides of the window free.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/root/global.h"

class WideScene : public Component {
public:
  static void describe(ClassTable<WideScene>&) {}

  void shown() override { coverSides(false); }
  void hidden() override { coverSides(true); }

private:
  static void coverSides(bool covered) {
    for (const char* side : {"frame/left", "frame/right"}) {
      if (Node* cover = global().node().find(side)) cover->setShown(covered);
    }
  }
};
