// The colours that all screens share, by name: "gold", "accent", "text" and so on. The theme is a data file; the last
// one loaded counts. Recipes and layouts name its colours, so that one edit changes the look of the whole client.
#pragma once

#include "engine/base/geometry.h"
#include "engine/layouts/data.h"

#include <optional>
#include <string_view>

// "#rgb", "#rrggbb", "#rrggbbaa", or the name of a colour of the theme.
std::optional<Colour> parseColour(std::string_view text);

// Takes the colours from <theme><colour name="gold" value="#f5c451"/>...</theme>.
void loadTheme(const DataElement& theme);
