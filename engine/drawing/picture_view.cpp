/*
 * Draws one picture into the node's bounds and, while the band of light lies between its ends, two
 * more quads over it. Setters that change what is seen call changed. step turns the time since the
 * band last started into a position for setLightAt, and build reads that position.
 */
#include "engine/drawing/picture_view.h"

#include "engine/drawing/clip.h"
#include "engine/drawing/picture_field.h"
#include "engine/engine.h"
#include "engine/time/clock.h"

void PictureView::describe(ClassTable<PictureView>& table) {
  table.base<Widget>()
      .field("picture", &PictureView::picture, &PictureView::setPicture)
      .field("lightAt", &PictureView::lightAt, &PictureView::setLightAt)
      .field("lightEvery", &PictureView::lightEvery, &PictureView::setLightEvery)
      .field("lightTime", &PictureView::lightTime_)
      .field("lightWidth", &PictureView::lightWidth_)
      .field("lightColour", &PictureView::lightColour_)
      .operation("fit", &PictureView::fit);
}

void PictureView::setPicture(PicturePtr picture) {
  if (picture == picture_) return;
  picture_ = std::move(picture);
  changed();
}

void PictureView::setPart(Rect part) {
  part_ = part;
  changed();
}

void PictureView::fit() {
  if (picture_) node().setSize(picture_->size);
}

void PictureView::setLightAt(float share) {
  share = std::clamp(share, 0.0f, 1.0f);
  if (share == lightAt_) return;
  lightAt_ = share;
  changed();
}

void PictureView::setLightEvery(float seconds) {
  lightEvery_ = seconds;
  passed_ = 0;
  setLightAt(0);
}

void PictureView::step() {
  if (lightEvery_ <= 0) return;
  passed_ += static_cast<float>(engine().clock().frameTime());
  // The remainder is kept, so the rhythm doesn't drift: with a period of 3 seconds, 3.05 becomes
  // 0.05.
  if (passed_ >= lightEvery_) passed_ = std::fmod(passed_, lightEvery_);
  // With a lightTime_ of 0.8, 0.4 seconds give 0.5. Later values are clamped to 1, where build
  // adds no light, so the band rests until the period ends.
  setLightAt(passed_ / lightTime_);
}

void PictureView::build(Mesh& mesh) {
  if (!picture_) return;
  mesh.add(*picture_, node().bounds(), colour(), part_);
  if (lightAt_ > 0 && lightAt_ < 1) addLight(mesh);
}

// Two slanted strips, brightest where they meet, that add the picture's own colours once more.
void PictureView::addLight(Mesh& mesh) const {
  const Rect bounds = node().bounds();
  // For bounds from 0 to 200, 100 high, and a width of 60, slant is 30 and reach 90. The middle
  // then runs from -90 to 290, and at both ends the strips lie just outside.
  const float slant = bounds.height * 0.3f, reach = lightWidth_ + slant;
  const float middle = mix(bounds.x - reach, bounds.right() + reach, lightAt_);
  std::vector<ClipEdge> edges;
  addClipEdges(bounds, {}, {}, edges);
  const Colour dark{lightColour_.r, lightColour_.g, lightColour_.b, 0};
  const auto corner = [&](float x, float y, Colour colour) {
    const Vec2 at{x + (y > bounds.y ? slant : -slant), y};
    // A corner may lie outside the bounds, and its share then outside the part; the clip edges cut
    // that piece off.
    const float across = part_.x + part_.width * (at.x - bounds.x) / bounds.width;
    const float up = part_.y + part_.height * (at.y - bounds.y) / bounds.height;
    const Rect& in = picture_->part;
    return Mesh::Vertex{at, {in.x + in.width * across, in.y + in.height * (1 - up)}, colour};
  };
  for (const float side : {-lightWidth_, lightWidth_}) {
    mesh.add({{corner(middle + side, bounds.y, dark), corner(middle, bounds.y, lightColour_),
               corner(middle, bounds.top(), lightColour_), corner(middle + side, bounds.top(), dark)},
              picture_->texture,
              true},
             edges);
  }
}
