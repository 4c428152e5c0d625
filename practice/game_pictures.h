// The pictures of a game that are made from its one emblem in content/common/emblems.pictures.xml, so that a new game needs
// no copies: its card and logo, the sign and world of its loading screen, and for slot games a free machine.
#pragma once

#include "engine/packer/packer.h"
#include "session/json/json.h"

namespace practice {

// Those that belong to a folder of the content, as files of recipes.
PackedFiles gamePictures(const std::string& folder, const JSON& games);

}  // namespace practice
