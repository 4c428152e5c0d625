// The mask behind a window or a message box. However many lie over each other, only the topmost darkens the screen; the
// others go on taking touches.
//
// It comes by itself when its node is shown. Whoever lets a window fade out tells it to `leave`, so that the one below
// darkens by as much at the same time.
#pragma once

#include "engine/layouts/component_class.h"

class Dimmer : public Component {
public:
  static void describe(ClassTable<Dimmer>&) {}

  // Whether any of them darkens the screen.
  static bool isScreenDark();

  void enter();
  void leave();

  void shown() override { enter(); }
  void hidden() override { leave(); }
};
