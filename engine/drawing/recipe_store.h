// Draws recipes and keeps the results in a folder, so that the next run need not draw them again.
//
// A picture is found by everything that went into it, colours of the theme included: what was changed is drawn anew.
#pragma once

#include "engine/drawing/image.h"
#include "engine/layouts/data.h"

#include <filesystem>

class RecipeStore {
public:
  // Without a folder nothing is kept.
  explicit RecipeStore(std::filesystem::path folder = {}) : folder_(std::move(folder)) {}

  // A recipe as `recipeAt` gives it.
  Image draw(const DataElement& recipe, float density) const;

private:
  std::filesystem::path folder_;
};
