// For a machine that is as wide as the screen: in a replay it shrinks to the right, out of the way of the bar's panel.
#pragma once

#include "engine/layouts/component_class.h"

class ReplayInset : public Component {
public:
  static void describe(ClassTable<ReplayInset>&) {}

  void shown() override;
};
