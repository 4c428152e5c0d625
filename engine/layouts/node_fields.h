// The fields that layouts and timelines may set on a node: name, tag, layer, at, size, pivot, depth, alpha, angle, scale
// and hidden; and, as single numbers for tracks, x, y, width, height, scaleX and scaleY.
#pragma once

#include "engine/layouts/field.h"

const std::vector<Field>& nodeFields();
