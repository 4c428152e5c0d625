// What was once made of a recipe, kept in a folder so that the next run need not make it again.
//
// It is found by everything that went into it, colours of the theme included: what was changed is made anew. Nothing is
// kept of a recipe that has told of a mistake meanwhile, so that the next run tells of it too.
#pragma once

#include "engine/base/log.h"
#include "engine/layouts/data.h"

#include <filesystem>
#include <optional>
#include <string>

class KeptResult {
public:
  // `manner` names all else that the result depends on.
  KeptResult(const std::filesystem::path& folder, const DataElement& recipe, const std::string& manner,
             const char* extension);

  std::optional<std::string> read() const;
  void keep(const std::string& bytes) const;

private:
  std::filesystem::path file_;
  bool hasMistakes_ = false;
  LogListener watch_{[this](LogLevel level, const std::string&) { hasMistakes_ |= level != LogLevel::Info; }};
};
