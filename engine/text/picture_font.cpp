/*
 * Finds the picture name that begins at a place of a text. The constructor notes the longest name
 * once, and `at` tries pieces from that length downwards, so "b12" wins over "b1".
 */
#include "engine/text/picture_font.h"

#include <algorithm>

PictureFont::PictureFont(AtlasPtr atlas) : atlas_(std::move(atlas)) {
  for (const std::string& name : atlas_->names()) {
    longest_ = std::max(longest_, name.size());
    if (const PicturePtr picture = atlas_->find(name)) height_ = std::max(height_, picture->size.y);
  }
}

PictureFont::Token PictureFont::at(std::string_view text, std::size_t place) const {
  // `place` must not be beyond the end, or the subtraction wraps round.
  for (std::size_t length = std::min(longest_, text.size() - place); length > 0; --length) {
    if (PicturePtr picture = atlas_->find(text.substr(place, length))) return {length, std::move(picture)};
  }
  // "b1" of "b12"
  const auto isLetter = [&](std::size_t at) { return at < text.size() && text[at] >= 'a' && text[at] <= 'z'; };
  const auto isDigit = [&](std::size_t at) { return at < text.size() && text[at] >= '0' && text[at] <= '9'; };
  // In "bar5" no token begins at the r, since a small letter precedes it.
  if (isLetter(place) && isDigit(place + 1) && (place == 0 || !isLetter(place - 1))) return {2, nullptr};
  return {};
}
