// The outlines of the shapes that a recipe can name, but for texts.
#pragma once

#include "engine/drawing/recipe_values.h"

struct _cairo;

// Adds the outline to the pen's path, around its origin. Cairo's y points down.
void traceOutline(_cairo* pen, const Layer& shape, Vec2 size);
