// The examples in the reference of a data format, in order: engine/formats/NAME.md.
#pragma once

#include "engine/base/places.h"

#include <fstream>
#include <string>
#include <vector>

inline std::vector<std::string> formatExamples(const std::string& format) {
  std::ifstream page(sourceFolder() / "engine/formats" / (format + ".md"));
  std::vector<std::string> examples;
  bool inside = false;
  for (std::string line; std::getline(page, line);) {
    if (line == "```xml") examples.emplace_back();
    if (inside && line != "```") examples.back() += line + "\n";
    if (line.starts_with("```")) inside = !inside;
  }
  return examples;
}
