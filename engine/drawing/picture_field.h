// Lets data name pictures and atlases.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/layouts/field.h"

// One that nobody has drawn yet is a tile with its name.
template <> struct FieldCodec<PicturePtr> {
  static bool read(const DataValue& data, PicturePtr& into, const FieldScope& scope);
};

// One that nobody has painted yet has no pictures: sprites then show tiles, and labels digits.
template <> struct FieldCodec<AtlasPtr> {
  static bool read(const DataValue& data, AtlasPtr& into, const FieldScope& scope);
};
