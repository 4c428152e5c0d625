// Lets data name an atlas. One that nobody has painted yet has no pictures: sprites then show tiles, and labels digits.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/layouts/field.h"

template <> struct FieldCodec<AtlasPtr> {
  static bool read(const DataValue& data, AtlasPtr& into, const FieldScope& scope);
};
