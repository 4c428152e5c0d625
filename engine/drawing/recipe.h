// Draws pictures from recipes: stacked shapes with gradients, rims, shadows and glows, and signs of a font.
//
// The format is described in engine/formats/pictures.md.
#pragma once

#include "engine/drawing/image.h"
#include "engine/layouts/data.h"

// What a <picture> says once the <recipe> that it names is worked in: its own attributes count before the recipe's, its
// own shapes lie on the recipe's.
DataElement mergedRecipe(const DataElement& picture, const DataElement& recipe);

// Replaces "{name}" by the element's attribute of that name, where it has one.
std::string withAttributes(std::string text, const DataElement& element);

// The same for one of its frames: "{names}" are replaced by its attributes, colours of the theme are looked up, and
// values that run ("0 to 360") stand where they are at that share of the whole, 0 to 1.
DataElement recipeAt(const DataElement& picture, float share);

// Draws it; `density` pixels stand for one of the design. Mistakes are reported, the rest is drawn.
Image drawRecipe(const DataElement& picture, float density);
