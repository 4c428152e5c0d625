// The lit frames over the middle reels of DZ that stand through a respin. The first of `obj` is that of reel 1.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/plate.h"

class DZ_WildLockController : public Component {
public:
  static void describe(ClassTable<DZ_WildLockController>& table) { table.field("obj", &DZ_WildLockController::obj_); }

  // The frames stand on the foot of the plate, and reach a little beyond their reels.
  void OpenLock(const std::vector<int>& wild_flag, const CellGrid& plate, float height) {
    constexpr float edges = 12;
    for (int place = 0; place < std::ssize(obj_); ++place) {
      const int reel = place + 1;
      obj_[place]->setX(plate.centreOf(reel).x);
      obj_[place]->setSize({plate.cellSize().x + edges, height});
      obj_[place]->setShown(wild_flag[reel] == 1);
    }
  }
  void Init() {
    for (const auto& frame : obj_) frame->hide();
  }

private:
  std::vector<Ref<Node>> obj_;
};
