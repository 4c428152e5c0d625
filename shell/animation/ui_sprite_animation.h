// Shows the pictures of its sprite's atlas that begin with a prefix, one after the other, at the fixed step.
//
//   animation->onPlayFinish = [this] { playing_ = false; };
//   animation->ResetToBeginning();
//
// It plays from the start, begins anew after each pass (`passes`), and gives the sprite the size of each picture
// (`fits`). What else it can do stands in engine/motion/frame_animation.h.
#pragma once

#include "engine/motion/frame_animation.h"

class UISpriteAnimation : public FrameAnimation {
public:
  UISpriteAnimation() { steps = Steps::Fixed, fits = endsFirst = true; }
  static void describe(ClassTable<UISpriteAnimation>& table);

  Hook<void()> onPlayFinish;  // at the end of each pass, before the next picture and whether it goes on are settled
  Hook<void(int place, const std::string& picture)> onChangeSprite;  // a new picture has just been shown

  void RebuildSpriteList() { setPrefix(prefix()); }  // after its prefix or the atlas of its sprite has changed
  void Play() { play(); }
  void Pause() { pause(); }
  void ResetToBeginning();  // shows the first picture and plays

  void started() override { RebuildSpriteList(); }

protected:
  void tellEnd() override;
  void tellPassed(int place, const std::string& picture) override;
};
