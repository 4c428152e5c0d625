// All content as players download it. The packer lays it out once for a program, from its store.
#pragma once

#include "engine/base/places.h"
#include "tests/support/folder.h"

#include <stdexcept>

struct PackedContent : TestFolder {
  PackedContent() {
    const auto quoted = [](const std::filesystem::path& place) { return " '" + place.string() + "'"; };
    const std::string command = quoted(buildFolder() / "packer") + quoted(sourceFolder() / "content") + quoted(path);
    if (std::system(command.c_str()) != 0) throw std::runtime_error("the content can't be packed");
  }
  static const std::filesystem::path& folder() {
    static const PackedContent content;
    return content.path;
  }
};
