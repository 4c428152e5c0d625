/*
 * Keeps drawn glyphs and works out where they go on the screen. Sizes and places are first rounded
 * to a few steps, so that nearly equal requests share one drawing; place() builds a key from them,
 * and find() draws what the key asks for if it isn't there yet. Drawings that nobody else holds
 * are dropped when there are too many.
 */
#include "engine/text/glyphs.h"

#include "engine/drawing/pictures.h"
#include "engine/engine.h"

namespace {

constexpr float steps = 4;              // of sizes and places, in a pixel
constexpr float smallLetters = 40;      // below it the place within a pixel counts
constexpr float largestLetters = 256;   // larger ones are scaled up

// Thick enough to part a letter from any background, thinner in proportion as letters grow.
float outlineOf(float pixels) { return 0.8f + 0.045f * pixels; }

float letterSize(float pixels) {
  const float step = pixels < 2 * smallLetters ? 1 / steps : 1;
  return std::clamp(std::round(pixels / step) * step, 1.0f, largestLetters);
}

}  // namespace

std::size_t Glyphs::Hash::operator()(const Key& key) const {
  const std::uint64_t look = std::uint64_t(key.glyph) << 32 | std::uint64_t(key.size) << 8 |
                             std::uint64_t(key.shift) << 1 | std::uint64_t(key.part == Part::Outline);
  return std::hash<std::uint64_t>()((look ^ reinterpret_cast<std::uintptr_t>(key.face)) * 0x9e3779b97f4a7c15);
}

Glyphs::Placed Glyphs::place(const Face& face, std::uint32_t glyph, float pixels, Vec2 at, Part part) {
  const float size = letterSize(pixels);
  const float parts = size < smallLetters ? steps : 1;
  // At 10.3 small letters go to 10.25: the drawing is shifted by 0.25 and stands at pixel 10.
  const float x = std::round(at.x * parts) / parts, left = std::floor(x);
  const auto quarters = [](float length) { return static_cast<std::uint16_t>(length * steps); };
  const Key key{&face, glyph, quarters(size), quarters(x - left), part};

  const MaskPtr& mask = find(key);
  if (!mask->picture) return {mask, {}};
  // Makes up for the rounded size, and for the limit: letters of 512 pixels are drawn at 256 and
  // stretched by 2.
  const float stretch = pixels / size;
  const Vec2 drawn = mask->picture->size * stretch;
  const Vec2 upperLeft = Vec2{left, std::round(at.y)} + mask->upperLeft * stretch;
  return {mask, {upperLeft.x, upperLeft.y - drawn.y, drawn.x, drawn.y}};
}

const Glyphs::MaskPtr& Glyphs::find(const Key& key) {
  // Must come before the entry is made, since a new one that only the map holds would be swept
  // away at once.
  if (masks_.size() >= mostMasks_) forgetUnused();
  MaskPtr& mask = masks_[key];
  if (!mask) {
    // Size and shift come from the key alone, so a drawing doesn't depend on which request came
    // first.
    const float size = static_cast<float>(key.size) / steps;
    const auto drawing = key.face->draw(key.glyph, size, static_cast<float>(key.shift) / steps,
                                        key.part == Part::Outline ? outlineOf(size) : 0);
    const bool isSpace = drawing.image.pixels.empty();
    const PicturePtr picture = isSpace ? nullptr : engine().pictures().addToPage(drawing.image);
    mask = std::make_shared<Mask>(Mask{picture, drawing.upperLeft});
  }
  return mask;
}

void Glyphs::forgetUnused() {
  // A count of 1 means that the map is the only holder.
  std::erase_if(masks_, [](const auto& entry) { return entry.second.use_count() == 1; });
  // Leaves room to grow: with 3000 still in use the next sweep comes at 6000, not at every lookup.
  mostMasks_ = std::max<std::size_t>(4096, masks_.size() * 2);
}
