// For what the bar's panel would cover in a replay: a machine that is as wide as the screen shrinks to the right; what
// has no room there, and `hides`, isn't seen.
#pragma once

#include "engine/layouts/component_class.h"

class ReplayInset : public Component {
public:
  static void describe(ClassTable<ReplayInset>& table) { table.field("hides", &ReplayInset::hides_); }

  void shown() override;

private:
  bool hides_ = false;
};
