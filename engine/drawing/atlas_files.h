// Reads the atlases of a bundle: recipes (`symbols.pictures.xml`) and painted ones (`symbols.json` with `symbols.png`).
//
// Both of the same stem make up one atlas, in which a painted picture takes the place of a recipe of its name. A large
// atlas can have further sheets (`symbols.1.json` with `symbols.1.png`).
#pragma once

#include "engine/drawing/picture_set.h"

#include <filesystem>

using PictureSets = std::map<std::string, std::shared_ptr<PictureSet>, std::less<>>;

// Pictures drawn from recipes are kept in the cache folder, if there is one, and found there in the next run.
PictureSets readAtlases(const std::string& bundle, Pages& pages, const std::filesystem::path& cache);
