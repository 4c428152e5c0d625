// A frame animation with named clips, each a range of its pictures with a rate of its own.
//
//   <UISpriteAnimationMKII prefix="F01_"><clips><clip name="swim" start="0" end="7" fps="12" loop="yes"/></clips>…
#pragma once

#include "engine/motion/frame_animation.h"

struct UISpriteAnimationClip {
  std::string name;
  int start = 0, end = 0;  // the first and the last picture
  double fps = 15;
  bool loop = false;

  static void describe(RecordTable<UISpriteAnimationClip>& table);
};

class UISpriteAnimationMKII : public FrameAnimation {
public:
  static void describe(ClassTable<UISpriteAnimationMKII>& table);

  // A clip that doesn't loop has ended. The listener may play another.
  Hook<void(const std::string& clipName)> onFinish;

  // False when there is no such clip; the animation then stands still.
  bool PlayName(const std::string& name);
  void PlayFirst();

  void shown() override;

protected:
  void tellEnd() override;

private:
  std::vector<UISpriteAnimationClip> clips_;
  bool playOnStart_ = false;  // the first clip, whenever it is shown
  bool keepOnEnd_ = false;    // a clip ends on its last picture, not on its first
  Frames all_;
  std::string clipName_;
};
