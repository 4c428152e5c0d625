// Writes an atlas as painted ones are written, whatever its pictures came from.
#pragma once

#include "engine/drawing/picture_set.h"
#include "engine/packer/packer.h"

// Adds NAME.png and NAME.json, and further sheets (NAME.1.png …) when one is not large enough.
void writeSheets(const PictureSet& atlas, PackedFiles& files);
