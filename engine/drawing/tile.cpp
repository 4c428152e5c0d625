#include "engine/drawing/tile.h"

#include "engine/base/log.h"
#include "engine/drawing/recipe.h"

namespace {

// Each name has its own muted hue, so that tiles can be told apart from afar.
std::string hueOf(const std::string& name) {
  static constexpr const char* hues[] = {"#4a3560", "#2f4a66", "#2c5a52", "#5f4a2a", "#66343c", "#3e5230"};
  unsigned sum = 0;
  // The unsigned sum may wrap around, and the cast gives the same hue whether or not char is
  // signed.
  for (const char letter : name) sum = sum * 31 + static_cast<unsigned char>(letter);
  return hues[sum % std::size(hues)];
}

}  // namespace

Image drawTile(const std::string& name, Vec2 size, float density) {
  static const auto recipe = readData(R"(
    <picture>
      <box inset="1" radius="8" fill="{hue}+12 {hue}-20"><rim width="1.5" fill="#ffffff/35"/></box>
      <text size="{room}" value="{name}" fill="#ffffff/85"/>
    </picture>)", "tile");
  // Long names break at their joints.
  std::string lines = name;
  std::size_t last = 0;
  for (std::size_t i = 0; i < lines.size(); ++i) {
    // Breaks after a joint only when it is at least 8 characters past the last break:
    // "button_background_large" stays whole at the first underscore and breaks after the second.
    if (i - last < 8 || (lines[i] != '_' && lines[i] != ' ' && lines[i] != '/')) continue;
    lines.insert(i + 1, "\n");
    last = i + 1;
  }
  // A copy, because the parsed recipe is shared by all tiles and each sets its own attributes.
  DataElement picture = *recipe;
  picture.attributes = {{"size", joined(size.x, " ", size.y)},
                        {"room", joined(size.x * 0.8f, " ", std::min(size.y * 0.6f, 40.0f))},
                        {"name", lines},
                        {"hue", hueOf(name)}};
  return drawRecipe(recipeAt(picture, 0), density);
}
