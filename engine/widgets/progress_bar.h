// A value from 0 to 1 that can be seen: a sprite that is filled so far, a thumb that stands there, or both.
//
// `changed` is told of every new value, whoever set it. With a Slider on the same node a finger can move it; with a
// ScrollBar it goes along with a scroll view.
#pragma once

#include "engine/drawing/sprite.h"
#include "engine/layouts/action.h"

class ProgressBar : public Component {
public:
  static void describe(ClassTable<ProgressBar>& table);

  float value() const { return value_; }
  void setValue(float value);  // held between 0 and 1
  Actions changed;

  Ref<Sprite> filling;
  Ref<Node> thumb;
  Sprite::From from = Sprite::From::Left;  // the side at which 0 lies

  // The value that belongs to a point of the node; beyond the ends it is less than 0 or more than 1.
  float valueAt(Vec2 point) const;
  bool isUpright() const { return from == Sprite::From::Bottom || from == Sprite::From::Top; }
  void apply();

  void created() override { apply(); }

private:
  struct Track {
    Vec2 start, end;  // of the thumb's middle
  };
  Track track() const;

  float value_ = 0;
};
