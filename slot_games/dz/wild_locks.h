// The lit frames over the middle reels of DZ that stand through a respin. The first of `obj` is that of reel 1.
#pragma once

#include "engine/layouts/component_class.h"

class DZ_WildLockController : public Component {
public:
  static void describe(ClassTable<DZ_WildLockController>& table) { table.field("obj", &DZ_WildLockController::obj_); }

  // The frames stand on the foot of the plate.
  void OpenLock(const std::vector<int>& wild_flag, float height) {
    for (std::size_t place = 0; place < obj_.size(); ++place) {
      obj_[place]->setSize({obj_[place]->size().x, height});
      obj_[place]->setShown(wild_flag[place + 1] == 1);
    }
  }
  void Init() {
    for (const auto& frame : obj_) frame->hide();
  }

private:
  std::vector<Ref<Node>> obj_;
};
