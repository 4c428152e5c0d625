// All content as players download it. The packer lays it out once for a program, from its store.
#pragma once

#include "engine/base/places.h"
#include "tests/support/folder.h"

#include <stdexcept>

struct PackedContent : TestFolder {
  explicit PackedContent(const std::filesystem::path& further = {},
                         const std::filesystem::path& content = sourceFolder() / "content") {
    const auto quoted = [](const std::filesystem::path& place) { return " '" + place.string() + "'"; };
    std::string command = quoted(buildFolder() / "packer") + quoted(content) + quoted(path);
    if (!further.empty()) command += quoted(further);
    if (std::system(command.c_str()) != 0) throw std::runtime_error("the content can't be packed");
  }
  static const std::filesystem::path& folder() {
    static const PackedContent content;
    return content.path;
  }
  // As a developer gets it who opens a scene directly.
  static const std::filesystem::path& withSamples() {
    static const PackedContent content(sourceFolder() / "showroom/content/samples");
    return content.path;
  }
};
