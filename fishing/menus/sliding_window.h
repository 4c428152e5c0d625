// A panel at the side of the field that slides between two positions.
#pragma once

#include "engine/motion/tweens.h"
#include "fishing/common/fishing_part.h"

class FishingUISlidingWindow : public FishingPart {
public:
  static void describe(ClassTable<FishingUISlidingWindow>& table) {
    using Self = FishingUISlidingWindow;
    table.field("normalPos", &Self::normalPos_).field("openPos", &Self::openPos_);
    table.field("contentObj", &Self::contentObj_).operation("Toggle", &Self::Toggle);
  }

  bool isOpen() const { return isOpen_; }
  void Open() { slide(true); }
  void Close() { slide(false); }
  virtual void Toggle() { slide(!isOpen_); }

private:
  void slide(bool opens) {
    if (std::exchange(isOpen_, opens) == opens) return;
    contentObj_->show();
    TweenPosition::begin(node(), opens ? openPos_ : normalPos_, 0.2).end.code = [this] {
      contentObj_->setShown(isOpen_);
    };
  }

  Ref<Node> contentObj_;  // all but its tab
  Vec2 normalPos_, openPos_;
  bool isOpen_ = false;
};
