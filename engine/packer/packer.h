// Turns a folder of `content/` into a bundle: an ordinary zip archive with everything finished, so that players' devices
// have nothing left to draw or to render. The same folder gives the same bytes, and thus the same digest, wherever and
// whenever it is packed.
#pragma once

#include <filesystem>
#include <map>
#include <string>

// The bytes of an archive that holds these files, by path. Throws std::runtime_error when it can't be made.
std::string makeArchive(const std::map<std::string, std::string>& files);

// The bytes of the folder's bundle. Throws std::runtime_error when the folder can't be read.
std::string packBundle(const std::filesystem::path& folder);
