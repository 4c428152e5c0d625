// Draws pictures from recipes: stacked shapes with gradients, rims, shadows and glows, and signs of a font.
//
// The format is described in engine/formats/pictures.md.
#pragma once

#include "engine/drawing/image.h"
#include "engine/layouts/data.h"

// Draws one picture; `density` pixels stand for one of the design. Mistakes are reported, the rest is drawn.
Image drawRecipe(const DataElement& recipe, float density);
