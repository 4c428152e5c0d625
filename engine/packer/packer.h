// Turns content into bundles as players get them: ordinary zip archives with everything finished, so that their devices
// have nothing left to draw or to render. The same content gives the same bytes, and thus the same digest, whenever it
// is packed.
#pragma once

#include <map>
#include <string>

using PackedFiles = std::map<std::string, std::string>;  // bytes by path

// The files of a bundle that is loaded in the running engine. In place of recipes stand the atlas pages (PNG and JSON)
// and sound files that they describe; all others are as they were.
PackedFiles finishedFiles(const std::string& bundle);

// The bytes of an archive that holds these files. Throws std::runtime_error when it can't be made.
std::string makeArchive(const PackedFiles& files);
