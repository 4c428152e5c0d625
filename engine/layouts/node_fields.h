// The fields that layouts and timelines may set on a node: name, tag, layer, at, size, pivot, depth, alpha, angle,
// scale and hidden; and, as single numbers for tracks, x, y, width, height, scaleX and scaleY.
#pragma once

#include "engine/layouts/field.h"

const std::vector<Field>& nodeFields();

// In data "2" scales all axes alike, "-1 1" only those it names.
struct Scale : Vec3 {
  Scale(float all = 1) : Vec3(all, all, all) {}
  Scale(Vec3 axes) : Vec3(axes) {}
};
template <> struct FieldCodec<Scale> {
  static bool read(const DataValue& data, Scale& into, const FieldScope& scope);
  static bool animate(Scale& into, const TrackValue& track);
};
