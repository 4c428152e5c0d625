/*
 * Turns a named picture into quads over the bounds of the node. The setters only store values and
 * mark the mesh stale; the picture is looked up when it is first needed and forgotten when the
 * name or atlas changes. Building picks a layout by kind, and each layout hands its pieces to one
 * method, which cuts them to the fill, flips them and adds them. Until that last step, places and
 * picture parts are shares from 0 to 1.
 */
#include "engine/drawing/sprite.h"

#include "engine/drawing/picture_field.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"

std::span<const char* const> choiceNames(Sprite::Kind) {
  static constexpr const char* names[] = {"simple", "sliced", "tiled", "filled"};
  return names;
}

std::span<const char* const> choiceNames(Sprite::From) {
  static constexpr const char* names[] = {"left", "right", "bottom", "top"};
  return names;
}

void Sprite::describe(ClassTable<Sprite>& table) {
  table.base<Widget>()
      .field("atlas", &Sprite::atlas, &Sprite::setAtlas)
      .field("picture", &Sprite::picture, &Sprite::setPicture)
      .field("kind", &Sprite::kind, &Sprite::setKind)
      .field("fill", &Sprite::fill, &Sprite::setFill)
      .field("fillFrom", &Sprite::fillFrom, &Sprite::setFillFrom)
      .field("flipX", &Sprite::flipX, &Sprite::setFlipX)
      .field("flipY", &Sprite::flipY, &Sprite::setFlipY)
      .field("glows", &Sprite::glows, &Sprite::setGlows)
      .operation("fit", &Sprite::fit);
}

void Sprite::setPicture(std::string name) {
  if (name == name_) return;
  name_ = std::move(name);
  // Dropping the held picture is what makes the next use look the new name up.
  picture_ = nullptr;
  changed();
}

void Sprite::setAtlas(AtlasPtr atlas) {
  atlas_ = std::move(atlas);
  picture_ = nullptr;
  changed();
}

void Sprite::setKind(Kind kind) {
  kind_ = kind;
  changed();
}

void Sprite::setFill(float share) {
  // Clamped before the comparison, so going from 1 to 1.5 doesn't rebuild the mesh.
  share = std::clamp(share, 0.0f, 1.0f);
  if (share == fill_) return;
  fill_ = share;
  changed();
}

void Sprite::setFillFrom(From side) {
  fillFrom_ = side;
  changed();
}

void Sprite::setFlipX(bool flip) {
  flipX_ = flip;
  changed();
}

void Sprite::setFlipY(bool flip) {
  flipY_ = flip;
  changed();
}

void Sprite::setGlows(bool glows) {
  glows_ = glows;
  changed();
}

void Sprite::fit() {
  // Needs no call to mark the mesh stale, as the widget compares the node's size itself before
  // drawing.
  if (const Picture* picture = shownPicture()) node().setSize(picture->size);
}

const Picture* Sprite::shownPicture() {
  // Only a picture that was found is kept; after a null the next call searches again.
  if (!picture_) picture_ = engine().pictures().find(name_, node().bundle(), atlas_);
  return picture_.get();
}

void Sprite::build(Mesh& mesh) {
  const Picture* picture = shownPicture();
  if (!picture) return;
  switch (kind_) {
    case Kind::Simple: return add(mesh, *picture, {0, 0, 1, 1}, {0, 0, 1, 1});
    case Kind::Sliced:
    // Filled takes the sliced layout too, and each of its pieces is cut when it is added.
    case Kind::Filled: return addSliced(mesh, *picture);
    case Kind::Tiled: return addTiled(mesh, *picture);
  }
}

void Sprite::add(Mesh& mesh, const Picture& picture, Rect place, Rect part) const {
  // Cut before flipping, so the fill is mirrored along with the picture: filled from the left and
  // flipped in x, it shows on the right.
  if (kind_ == Kind::Filled && !cutToFill(place, part)) return;
  const Rect bounds = node().bounds();
  if (flipX_) {
    // A piece from 0 to 0.25 moves to 0.75 to 1. The part starts at its far edge with a negative
    // width, which mirrors its content.
    place.x = 1 - place.right();
    part = {part.right(), part.y, -part.width, part.height};
  }
  if (flipY_) {
    place.y = 1 - place.top();
    part = {part.x, part.top(), part.width, -part.height};
  }
  mesh.add(picture, {bounds.x + place.x * bounds.width, bounds.y + place.y * bounds.height, place.width * bounds.width,
                     place.height * bounds.height}, colour(), part, glows_);
}

void Sprite::addSliced(Mesh& mesh, const Picture& picture) const {
  // Where the nine parts meet, as shares of the whole. Borders shrink together when there is no room for both.
  const auto cuts = [](float low, float high, float whole) {
    // Borders of 30 and 30 on a length of 40 shrink by two thirds to 20 each and meet at 0.5. An
    // empty length is caught in the next line, where it would be divided by.
    const float shrink = low + high > whole ? whole / (low + high) : 1;
    return whole <= 0 ? std::array{0.0f, 0.0f, 1.0f, 1.0f}
                      : std::array{0.0f, low * shrink / whole, 1 - high * shrink / whole, 1.0f};
  };
  const auto& [left, bottom, right, top] = picture.border;
  const Vec2 size = node().size();
  const auto across = cuts(left, right, size.x), up = cuts(bottom, top, size.y);
  // The same borders are cut once against the node and once against the picture: 10 is 0.1 of a
  // node 100 wide but 0.25 of a picture 40 wide, so corners keep their size.
  const auto partAcross = cuts(left, right, picture.size.x), partUp = cuts(bottom, top, picture.size.y);
  for (std::size_t y = 0; y < 3; ++y) {
    for (std::size_t x = 0; x < 3; ++x) {
      const Rect place{across[x], up[y], across[x + 1] - across[x], up[y + 1] - up[y]};
      // A border of 0 leaves pieces without area, which are skipped.
      if (place.width <= 0 || place.height <= 0) continue;
      const Rect part{partAcross[x], partUp[y], partAcross[x + 1] - partAcross[x], partUp[y + 1] - partUp[y]};
      add(mesh, picture, place, part);
    }
  }
}

void Sprite::addTiled(Mesh& mesh, const Picture& picture) const {
  constexpr int most = 64 * 64;
  const Vec2 size = node().size();
  if (size.x <= 0 || size.y <= 0 || picture.size.x <= 0 || picture.size.y <= 0) return;
  const Vec2 tile{picture.size.x / size.x, picture.size.y / size.y};
  // The area of one tile tells how many are needed. Beyond 4096 a single stretched picture takes
  // their place, which bounds the mesh.
  if (1 / (tile.x * tile.y) > most) return add(mesh, picture, {0, 0, 1, 1}, {0, 0, 1, 1});
  for (float y = 0; y < 1; y += tile.y) {
    for (float x = 0; x < 1; x += tile.x) {
      // The last tile is cut, not squeezed: a picture of 40 on a node of 100 starts at 0, 0.4 and
      // 0.8, and the third shows only its left half.
      const float width = std::min(tile.x, 1 - x), height = std::min(tile.y, 1 - y);
      add(mesh, picture, {x, y, width, height}, {0, 0, width / tile.x, height / tile.y});
    }
  }
}

bool Sprite::cutToFill(Rect& place, Rect& part) const {
  Rect left{0, 0, 1, 1};
  (fillFrom_ == From::Left || fillFrom_ == From::Right ? left.width : left.height) = fill_;
  if (fillFrom_ == From::Right) left.x = 1 - fill_;
  if (fillFrom_ == From::Top) left.y = 1 - fill_;
  const Vec2 from{std::max(place.x, left.x), std::max(place.y, left.y)};
  const Vec2 to{std::min(place.right(), left.right()), std::min(place.top(), left.top())};
  // Past this check the place has a width and height above 0, so the divisions below hold.
  if (to.x <= from.x || to.y <= from.y) return false;
  const Vec2 stretch{part.width / place.width, part.height / place.height};
  part = {part.x + (from.x - place.x) * stretch.x, part.y + (from.y - place.y) * stretch.y, (to.x - from.x) * stretch.x,
          (to.y - from.y) * stretch.y};
  place = {from.x, from.y, to.x - from.x, to.y - from.y};
  return true;
}
