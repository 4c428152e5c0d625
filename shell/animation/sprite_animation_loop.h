// A sprite that is never still: its pictures come round again and again, or back and forth.
//
// It shows at most one new picture in a frame, however long that was. At either end of the way back and forth a picture
// stays twice as long.
#pragma once

#include "engine/motion/frame_animation.h"

class SpriteAnimationLoop : public FrameAnimation {
public:
  enum class LoopType { Loop, PingPong };

  SpriteAnimationLoop() { setPlaying(false); }
  static void describe(ClassTable<SpriteAnimationLoop>& table);

  LoopType type = LoopType::Loop;

  void StartAnimation();  // from the first picture, which comes after the length of one
  void StopAnimation() { pause(); }

  void started() override { StartAnimation(); }
  void step() override;

private:
  int next();

  int idx_ = -1;
  bool isFront_ = true;  // on the way to the last picture
  double passed_ = 0;    // since the last new picture
};

std::span<const char* const> choiceNames(SpriteAnimationLoop::LoopType);
