/*
 * Returns the kept PNG for this recipe, density and drawing version, or else draws the recipe and
 * keeps the result.
 */
#include "engine/drawing/recipe_store.h"

#include "engine/drawing/recipe.h"
#include "engine/layouts/kept_result.h"

namespace {

constexpr int drawingVersion = 2;  // counts up when the same recipe comes to look different

}  // namespace

Image RecipeStore::draw(const DataElement& recipe, float density) const {
  if (folder_.empty()) return drawRecipe(recipe, density);
  const KeptResult kept(folder_, recipe, joined(drawingVersion, ' ', density), ".png");
  if (const auto bytes = kept.read()) {
    // Bytes that don't read as an image fall through to drawing anew.
    if (auto image = readImage(*bytes)) return std::move(*image);
  }
  Image image = drawRecipe(recipe, density);
  kept.keep(writePng(image));
  return image;
}
