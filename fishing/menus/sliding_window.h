// A panel at the side of the field that slides between two positions.
#pragma once

#include "engine/engine.h"
#include "engine/motion/tweens.h"
#include "engine/sound/sound_source.h"
#include "fishing/common/fishing_part.h"

// Open, Close and Toggle all end in slide, which flips the state at once and lets the tween
// follow, so isOpen tells where the panel is going and not where it is.
class FishingUISlidingWindow : public FishingPart {
public:
  static void describe(ClassTable<FishingUISlidingWindow>& table) {
    using Self = FishingUISlidingWindow;
    table.field("normalPos", &Self::normalPos_).field("openPos", &Self::openPos_);
    table.field("contentObj", &Self::contentObj_).field("sound", &Self::sound_).operation("Toggle", &Self::Toggle);
  }

  bool isOpen() const { return isOpen_; }
  void Open() { slide(true); }
  void Close() { slide(false); }
  void Toggle() {
    // A tap in mid-slide is dropped, whereas Open and Close may turn the panel around.
    if (!isSliding()) slide(!isOpen_);
  }

private:
  bool isSliding() const {
    const auto* motion = node().get<TweenPosition>();
    return motion && motion->isEnabled();
  }
  void slide(bool opens) {
    // Closing a closed panel neither sounds nor moves, so callers may close them all unasked.
    if (std::exchange(isOpen_, opens) == opens) return;
    engine().sounds().playControl(sound_);
    contentObj_->show();
    TweenPosition::begin(node(), opens ? openPos_ : normalPos_, 0.2).end.code = [this] {
      // Hides the content only after the slide in.
      contentObj_->setShown(isOpen_);
    };
  }

  Ref<Node> contentObj_;  // all but its tab
  Vec2 normalPos_, openPos_;
  SoundPtr sound_;
  bool isOpen_ = false;
};
