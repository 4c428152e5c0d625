// For what is painted larger than the design: while it is seen, the backdrop leaves the whole window free.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/root/global.h"

class WideScene : public Component {
public:
  static void describe(ClassTable<WideScene>&) {}

  void shown() override { frameDesign(false); }
  void hidden() override { frameDesign(true); }

private:
  static void frameDesign(bool framed) {
    if (Node* frame = global().node().find("frame")) frame->setShown(framed);
  }
};
