// Small files read and written whole.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "engine/base/read_file.h"

namespace practice {

using ::readFile;

// The same for a name below the folder that came from a client: it can't lead out of the folder.
std::optional<std::string> readFileBelow(const std::filesystem::path& folder, const std::string& name);

// Replaces the file in one step: whoever reads it finds the old content or the new, never a part. The owner alone may
// read it, since the service's files hold keys. Throws std::runtime_error when it can't be written.
void writeFile(const std::filesystem::path& path, const std::string& content);

}  // namespace practice
