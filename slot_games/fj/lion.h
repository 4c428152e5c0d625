// The big lion, who dances before the reels that are his. For a whole plate of lions there are fireworks too.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/plate.h"

class FJ_LionController : public Component {
public:
  static void describe(ClassTable<FJ_LionController>& table) {
    table.field("stage", &FJ_LionController::stage_)
        .field("shadow", &FJ_LionController::shadow_)
        .field("fireworks", &FJ_LionController::fireworks_);
  }

  // Before so many reels from the left, of `reels`.
  void Open(int covered, int reels, bool withFireworks) {
    const Vec2 plate = node().size();
    const float width = plate.x * covered / reels;
    stage_->setX((width - plate.x) / 2);
    shadow_->setSize({width, plate.y});
    fireworks_->setShown(withFireworks);
    stage_->show();
  }
  void Close() { stage_->hide(); }

private:
  Ref<Node> stage_, shadow_, fireworks_;
};
