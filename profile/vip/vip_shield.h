// The shield of a VIP level, over which a light sweeps now and then. Its layout is "vip_shield".
#pragma once

#include <algorithm>

#include "engine/layouts/component_class.h"

class VipShield : public Component {
public:
  static void describe(ClassTable<VipShield>& table) { table.field("shields", &VipShield::shields_); }

  // A level beyond the last shield has that one.
  void show(int level) {
    const int last = static_cast<int>(shields_.size()) - 1;
    for (int one = 0; one <= last; ++one) shields_[one]->setShown(one == std::clamp(level, 0, last));
  }

private:
  std::vector<Ref<Node>> shields_;
};
