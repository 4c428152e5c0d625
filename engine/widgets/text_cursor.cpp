/*
 * Draws up to three plain rectangles, the selection first and the cursor last, all from the bottom
 * of a band that is centred on the node's height.
 */
#include "engine/widgets/text_cursor.h"

void TextCursor::build(Mesh& mesh) {
  constexpr float thickness = 2;
  const auto [cursor, selection, unfinished, height] = marks_;
  const float middle = node().bounds().centre().y, bottom = middle - height / 2;
  const auto add = [&](Vec2 span, float thick, Colour colour) {
    // An empty or reversed span draws nothing.
    if (span.y > span.x) mesh.addPlain({span.x, bottom, span.y - span.x, thick}, colour);
  };
  add(selection, height, colour() * Colour{1, 1, 1, 0.35f});
  add(unfinished, thickness, colour());
  if (lit_) add({cursor - thickness / 2, cursor + thickness / 2}, height, colour());
}
