// Light on the sea floor: a tiled picture that drifts, is bent by slow ripples and fades in and out in wide patches.
#pragma once

#include "engine/drawing/sprite.h"

class RipplingSprite : public Sprite {
public:
  static void describe(ClassTable<RipplingSprite>& table);

  void step() override;
  void build(Mesh& mesh) override;

private:
  Mesh::Vertex corner(Vec2 place) const;

  float tile_ = 320;   // how large one picture is shown
  Vec2 drift_;         // pixels a second
  float ripple_ = 10;  // how far a point is bent away
  double time_ = 0;    // where it begins sets two of them against each other
};
