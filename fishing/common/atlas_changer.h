// Lets a sprite show its picture from another atlas for a moment: a fish that is white-hot from a hit.
#pragma once

#include "engine/drawing/picture_field.h"
#include "engine/drawing/sprite.h"

class AtlasChanger : public Component {
public:
  static void describe(ClassTable<AtlasChanger>& table) {
    table.field("time", &AtlasChanger::time_).field("target", &AtlasChanger::target_);
    table.field("orignal", &AtlasChanger::orignal_).field("changed", &AtlasChanger::changed_);
  }

  // A flash during a flash begins anew.
  void flash() {
    show(changed_);
    back_.cancel();
    back_ = after(time_, [this] { show(orignal_); }, Follow::GameTime);
  }

private:
  void show(const AtlasPtr& atlas) {
    if (target_) target_->setAtlas(atlas);
  }

  double time_ = 0.1;  // seconds
  Ref<Sprite> target_;
  AtlasPtr orignal_, changed_;
  Call back_;
};
