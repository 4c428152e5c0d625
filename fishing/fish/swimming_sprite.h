// A sprite that swims. Its picture, head up, is cut into strips across the body, and a wave runs through them from the
// head, which stays still, to the tail. The spine also bends into a turn. Weed sways the same way, root up.
#pragma once

#include "engine/drawing/sprite.h"

class SwimmingSprite : public Sprite {
public:
  static void describe(ClassTable<SwimmingSprite>& table);

  float sway = 0.1f;     // how far the tail swings out, in lengths; 0 suits painted frames
  float wavelength = 1;  // in lengths
  float beat = 2;        // waves a second
  float effort = 1;      // multiplies the beat
  float curvature = 0;   // of its way, in radians a pixel; positive to the left
  float pale = 0;        // from 0 to 1: how much light is added

  // Adds the body as it stands now, in any colour.
  void addBody(Mesh& mesh, Colour tint, bool asLight);

  void shown() override;
  void step() override;
  void build(Mesh& mesh) override;

private:
  Vec2 spineAt(float along) const;  // 0 is the head, 1 the tail

  float phase_ = 0, temper_ = 1;  // its own, so that no two beat alike
};

// The shadow of a swimming sprite on the sand: the same mesh in its own colour, always straight below it on the screen.
class FishingShadowFollow : public Widget {
public:
  static void describe(ClassTable<FishingShadowFollow>& table);

  void lateStep() override;
  void build(Mesh& mesh) override;

private:
  Ref<SwimmingSprite> of_;
  float drop_ = 36;  // pixels
};
