// Shows any picture as it is: a download, an avatar, a code, a named one.
//
// The picture keeps its identity: what was set can be compared. A part of it can be shown, and a band of light can lie
// over it, or run from left to right again and again. The light brightens what is there and never leaves the shape.
#pragma once

#include "engine/drawing/widget.h"

class PictureView : public Widget {
public:
  static void describe(ClassTable<PictureView>& table);

  const PicturePtr& picture() const { return picture_; }
  void setPicture(PicturePtr picture);
  Vec2 pictureSize() const { return picture_ ? picture_->size : Vec2{}; }

  // What is shown of it: left, bottom, width and height as shares of the whole.
  Rect part() const { return part_; }
  void setPart(Rect part);

  // Gives the node the size of the picture.
  void fit();

  // Where the band lies: at 0 it has not yet come to the left edge, at 1 it has left the right one.
  float lightAt() const { return lightAt_; }
  void setLightAt(float share);
  // The band runs by itself, and starts anew after so many seconds; 0 for none.
  float lightEvery() const { return lightEvery_; }
  void setLightEvery(float seconds);

  void step() override;
  void build(Mesh& mesh) override;

private:
  void addLight(Mesh& mesh) const;

  PicturePtr picture_;
  Rect part_{0, 0, 1, 1};
  float lightAt_ = 0, lightEvery_ = 0, lightTime_ = 0.8f, lightWidth_ = 60;
  Colour lightColour_{1, 1, 1, 0.7f};
  float passed_ = 0;  // since the band last started
};
