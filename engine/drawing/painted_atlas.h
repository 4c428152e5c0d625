// Atlases as drawing tools write them: one PNG with many pictures, and a JSON file that tells where each of them lies.
#pragma once

#include "engine/drawing/picture_set.h"

// Adds the pictures of an atlas file. `readSheet` gets the PNG when the first of them is needed. A damaged file gives a
// message and no pictures.
using ReadSheet = std::function<std::optional<std::string>()>;
void addPainted(PictureSet& to, const std::string& json, const std::string& fileName, ReadSheet readSheet);
