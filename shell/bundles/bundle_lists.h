// Which bundles there are, for the client and the packer alike.
//
// Their order is fixed by their readers: entry 0 holds screens, entry 1 pictures, entry 2 language tables and
// pictures that carry words. A name that ends in "." stands for one bundle for each language and quality.
#pragma once

#include <array>
#include <cctype>
#include <string>

inline constexpr std::array<const char*, 3> oriDefaultBundles_str{"common/screens", "common/pictures", "common/text."};
inline constexpr std::array<const char*, 3> oriBundles_str{"/screens", "/pictures", "/text."};  // of each scene

// "text." gives "text.vi-vn-hd"; other names stay as they are.
inline std::string withFamilyKey(std::string name, const std::string& language, const std::string& quality = "hd") {
  return name.ends_with('.') ? name + language + "-" + quality : name;
}

// The folder that holds a scene's bundles: its name in lower case.
inline std::string bundleFolder(std::string scene) {
  for (char& c : scene) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  return scene;
}
