// The glyphs that are on screen, each drawn once and kept on atlas pages that it shares with small pictures.
//
// A glyph is a white mask that its vertices colour, so one serves all colours, fades and gradients. Small letters are
// kept in four places within a pixel: that leaves them sharp and evenly spaced.
#pragma once

#include "engine/text/face.h"

#include <unordered_map>

class Glyphs {
public:
  enum class Part { Fill, Outline };  // the outline is drawn below, and reaches under the fill

  struct Mask {
    PicturePtr picture;  // null for a space
    Vec2 upperLeft;      // from the glyph's origin, in pixels of the mask, y upwards
  };
  using MaskPtr = std::shared_ptr<const Mask>;  // keep it for as long as it is shown

  struct Placed {
    MaskPtr mask;
    Rect place;  // in pixels of the window
  };
  // A glyph with its origin at a point, in letters of that many pixels.
  Placed place(const Face& face, std::uint32_t glyph, float pixels, Vec2 at, Part part);

private:
  struct Key {
    const Face* face;
    std::uint32_t glyph;
    std::uint16_t size;   // in quarters of a pixel
    std::uint16_t shift;  // the same
    Part part;
    friend bool operator==(const Key&, const Key&) = default;
  };
  struct Hash {
    std::size_t operator()(const Key& key) const;
  };
  const MaskPtr& find(const Key& key);
  void forgetUnused();

  std::unordered_map<Key, MaskPtr, Hash> masks_;
  std::size_t mostMasks_ = 4096;
};
