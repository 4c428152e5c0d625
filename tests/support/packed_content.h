// All content as players download it. The folder is made once for a program.
#pragma once

#include "engine/base/places.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "practice/packing.h"
#include "tests/support/folder.h"

struct PackedContent : TestFolder {
  PackedContent() {
    const Engine engine;  // draws the recipes
    engine.pictures().setCache(buildFolder() / "pictures");
    practice::packContent(sourceFolder() / "content", path);
  }
  static const std::filesystem::path& folder() {
    static const PackedContent content;
    return content.path;
  }
};
