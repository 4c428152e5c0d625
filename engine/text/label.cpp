/*
 * Turns a text into coloured quads, aligned in the bounds of its node. Setting is lazy: `typeset`
 * does it again only after a change has dropped the last result, or when the box differs and lines
 * or shrinking depend on it. Measuring and drawing both go through it before they read
 * `shownSize_`, which it updates. `build` then walks the glyphs line by line, and keeps the masks
 * that it has drawn.
 */
#include "engine/text/label.h"

#include "engine/drawing/picture_field.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"

namespace {

constexpr float capitals = 0.71f;  // their height; the gradient runs over it

// The lower corners take the part's top() and the upper ones its y, because rows of a picture
// count downwards and the label's y goes upwards.
void addQuad(Mesh& mesh, const Picture& picture, Rect place, Colour lower, Colour upper) {
  const Rect part = picture.part;
  mesh.add({{{{{place.x, place.y}, {part.x, part.top()}, lower},
              {{place.right(), place.y}, {part.right(), part.top()}, lower},
              {{place.right(), place.top()}, {part.right(), part.y}, upper},
              {{place.x, place.top()}, {part.x, part.y}, upper}}},
            picture.texture});
}

}  // namespace

std::span<const char* const> choiceNames(Label::Align) {
  // In the order of the enum, whose numbers also serve as half steps in the alignment below.
  static constexpr const char* names[] = {"left", "centre", "right"};
  return names;
}
std::span<const char* const> choiceNames(Label::VerticalAlign) {
  static constexpr const char* names[] = {"top", "middle", "bottom"};
  return names;
}

void Label::describe(ClassTable<Label>& table) {
  table.base<Widget>()
      .field("text", &Label::text, &Label::setText)
      .field("font", &Label::font, &Label::setFont)
      .field("pictures", &Label::pictures, &Label::setPictures)
      .field("size", &Label::size, &Label::setSize)
      .field("spacing", &Label::spacing, &Label::setSpacing)
      .field("align", &Label::align, &Label::setAlign)
      .field("valign", &Label::verticalAlign, &Label::setVerticalAlign)
      .field("lines", &Label::breaksLines, &Label::setBreaksLines)
      .field("shrink", &Label::shrinks, &Label::setShrinks)
      .field("top", &Label::topColour, &Label::setTopColour)
      .field("bottom", &Label::bottomColour, &Label::setBottomColour)
      .field("outline", &Label::hasOutline, &Label::setOutline)
      .field("outlineColour", &Label::outlineColour, &Label::setOutlineColour)
      .operation("setText", &Label::setText);
}

void Label::setPictures(AtlasPtr atlas) {
  // Atlases are compared here, since `rewrite` would compare the fonts, and a newly made one
  // differs from the old even with the same atlas.
  if (atlas == pictures()) return;
  rewrite(pictures_, atlas ? std::make_shared<const PictureFont>(std::move(atlas)) : PictureFontPtr());
}

Vec2 Label::textSize() {
  const Typeset& set = typeset();
  return Vec2{set.width(), set.height()} * shownSize_;
}

Rect Label::textBounds() {
  const Vec2 size = textSize();
  const Rect box = node().bounds();
  // Halving the enum gives 0, 0.5 or 1 of the free space. With 40 pixels free, Right moves the
  // text by 40 and Centre by 20. As y goes upwards, the vertical share is turned round: Top gives
  // 1.
  const float right = static_cast<float>(align_) / 2, up = 1 - static_cast<float>(verticalAlign_) / 2;
  return {box.x + (box.width - size.x) * right, box.y + (box.height - size.y) * up, size.x, size.y};
}

float Label::shownSize() {
  typeset();
  return shownSize_;
}

const Typeset& Label::typeset() {
  const Vec2 box = node().size();
  const bool dependsOnBox = breaksLines_ || shrinks_;
  if (typeset_ && (!dependsOnBox || box == typesetBox_)) return *typeset_;
  typesetBox_ = box;
  // Spacing becomes a share of the letter size, so it shrinks with the letters: 6 pixels at size
  // 24 are 0.25. Words stay whole while shrinking is on, so that a wide word makes the letters
  // smaller instead of being cut.
  fit({.text = text_,
       .typeface = font_,
       .cutsWords = !shrinks_,
       .spacing = spacing_ / size_,
       .pictures = pictures_.get()},
      box);
  return *typeset_;
}

// Finds the largest letters with which the text fits into the box; those of full size if it need not shrink.
void Label::fit(const Manuscript& manuscript, Vec2 box) {
  const auto setWith = [&](float size) {
    Manuscript sized = manuscript;
    sized.width = breaksLines_ ? box.x / size : 0;
    Typeset set = engine().fonts().typesetter().set(sized);
    const bool fits = set.width() * size <= box.x && set.height() * size <= box.y;
    // Full size is kept even if it does not fit, so there is a result when no smaller try fits
    // either.
    if (size == size_ || fits) {
      typeset_ = std::move(set);
      shownSize_ = size;
    }
    return fits;
  };
  if (setWith(size_) || !shrinks_) return;
  float fitting = 0, tooLarge = size_;
  for (int i = 0; i < 7; ++i) {
    // Size 24 tries 12, then 18 if that fitted or 6 if not. Seven halvings leave a gap of 24/128,
    // below 0.2 pixels. Each fitting try is larger than the one before, so the last one kept is
    // the largest found.
    const float size = (fitting + tooLarge) / 2;
    (setWith(size) ? fitting : tooLarge) = size;
  }
}

void Label::build(Mesh& mesh) {
  masks_.clear();
  // All outlines come before the first fill, or the outline of one letter would cover its
  // neighbour.
  if (hasOutline_) addGlyphs(mesh, Glyphs::Part::Outline);
  addGlyphs(mesh, Glyphs::Part::Fill);
}

void Label::addGlyphs(Mesh& mesh, Glyphs::Part part) {
  const Typeset& set = typeset();
  const Rect box = node().bounds();
  const float right = static_cast<float>(align_) / 2, down = static_cast<float>(verticalAlign_) / 2;  // 0 to 1
  const float top = box.top() - (box.height - set.height() * shownSize_) * down;
  // The first baseline lies 0.86 of the letter size below the top of the text.
  const float baseline = top - (1 - Typeset::baseline) * shownSize_;

  // Runs on through all lines: the glyphs are stored in one row, and each line only knows how many
  // are its own.
  auto glyph = set.glyphs.begin();
  for (const Typeset::Line& line : set.lines) {
    const Vec2 start{box.x + (box.width - line.width * shownSize_) * right, baseline - line.down * shownSize_};
    for (const auto end = glyph + static_cast<std::ptrdiff_t>(line.glyphs); glyph != end; ++glyph) {
      addGlyph(mesh, *glyph, start, part);
    }
  }
}

void Label::addGlyph(Mesh& mesh, const Typeset::Glyph& glyph, Vec2 lineStart, Glyphs::Part part) {
  const Vec2 at = lineStart + glyph.at * shownSize_;
  const auto add = [&](const Picture& picture, Rect place) {
    addQuad(mesh, picture, place, colourAt(place.y - lineStart.y), colourAt(place.top() - lineStart.y));
  };
  const bool isOutline = part == Glyphs::Part::Outline;
  if (glyph.picture) {
    // The tallest picture of the atlas gets the letter size and the others keep their proportion:
    // 32 of 64 pixels become 12 at size 24.
    const Vec2 size = glyph.picture->size * (shownSize_ / pictures_->height());
    if (!isOutline) add(*glyph.picture, {at.x, at.y, size.x, size.y});
    return;
  }
  if (isOutline && glyph.face->isColoured()) return;

  const float scale = engine().screen().scale();
  // Masks are placed in pixels of the window, so the point is scaled up for the call and the
  // result is scaled back to the design.
  const auto placed = engine().fonts().glyphs().place(*glyph.face, glyph.id, shownSize_ * scale, at * scale, part);
  if (!placed.mask->picture) return;
  masks_.push_back(placed.mask);
  const Picture& mask = *placed.mask->picture;
  const Rect pixels = placed.place;
  const Rect place{pixels.x / scale, pixels.y / scale, pixels.width / scale, pixels.height / scale};
  // Fading the label fades outlines and coloured glyphs too, but its red, green and blue leave
  // them alone.
  const Colour faded{1, 1, 1, colour().a}, outline = outlineColour_ * faded;
  if (glyph.face->isColoured()) addQuad(mesh, mask, place, faded, faded);
  else if (isOutline) addQuad(mesh, mask, place, outline, outline);
  else add(mask, place);
}

Colour Label::colourAt(float height) const {
  // With letters of 100 pixels the gradient ends at 71: a height of 35.5 gets an even mix, and
  // what hangs below the baseline has the bottom colour.
  return colour() * mix(bottomColour_, topColour_, std::clamp(height / (capitals * shownSize_), 0.0f, 1.0f));
}
