// Packs the content of the client into the bundles that players download.
//
// Each folder of `content/` except "app", which ships with the client, gives three bundles:
//   screens     layouts, clips, sounds and everything else
//   pictures    atlas pages
//   text.…      the files below "text/LANGUAGE/": language tables, and pictures that carry words
//
// They appear scrambled as LANGUAGE/FOLDER/FILE, with the list "AssetFileHash.json" beside them.
//
// A folder is packed by itself, and only if the store lacks it as it is now: with its own files, and the theme and the
// recipes of "app" and "common" that it draws on. Even then only those files of recipes are drawn that have changed.
#pragma once

#include "engine/packer/packer.h"
#include "practice/packer/pack_store.h"

#include <vector>

namespace practice {

// Its functions throw std::runtime_error, naming what can't be read, packed or written.
class Packing {
public:
  // `code` stands for the code that draws: what other code has put into the store is not used.
  Packing(const std::filesystem::path& content, PackStore store, std::string code = "");
  // One more folder, which lies outside the content.
  void add(const std::filesystem::path& folder);

  // The folders that the store lacks.
  std::vector<std::string> missing() const;
  // Recipes are drawn by the running engine.
  void pack(const std::string& folder) const;
  // Lays out all bundles for download, once none is missing. Gives what was logged as wrong when they were packed.
  std::string publish(const std::filesystem::path& target) const;

private:
  struct Folder {
    PackedFiles sources;
    std::string key;  // of its record in the store: {"bundles": {FILE: [digest, size]}, "mistakes": TEXT}
  };
  bool isPacked(const Folder& folder) const;
  PackedFiles remembered(const std::string& inputs, const std::function<PackedFiles()>& make) const;

  PackStore store_;
  std::string code_;
  std::map<std::string, PackedFiles> shared_;  // "app", then "common", which hides its files of the same name
  std::map<std::string, Folder> folders_;
};

// All of it from nothing, in the running engine.
void packContent(const std::filesystem::path& content, const std::filesystem::path& target);

}  // namespace practice
