// Packs the content of the client into the bundles that players download.
//
// Each folder of `content/` except "app", which ships with the client, gives three bundles:
//   screens     layouts, clips, sounds and everything else
//   pictures    atlas pages
//   text.…      the files below "text/LANGUAGE/": language tables, and pictures that carry words
//
// They are written scrambled to LANGUAGE/FOLDER/FILE, with the list "AssetFileHash.json" beside them.
#pragma once

#include <filesystem>

namespace practice {

// Recipes are drawn by the running engine. Throws std::runtime_error, naming what can't be read, packed or written.
void packContent(const std::filesystem::path& content, const std::filesystem::path& target);

}  // namespace practice
