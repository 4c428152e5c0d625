#include "practice/files.h"

#include <fcntl.h>
#include <unistd.h>

#include <stdexcept>

namespace practice {

std::optional<std::string> readFileBelow(const std::filesystem::path& folder, const std::string& name) {
  // No part of the name may begin with a point, which rules out ".." and hidden files.
  if (name.starts_with('.') || name.starts_with('/') || name.find("/.") != name.npos) return std::nullopt;
  return readFile(folder / name);
}

void writeFile(const std::filesystem::path& path, const std::string& content) {
  std::string newName = path.string() + ".XXXXXX";
  const int file = mkstemp(newName.data());
  bool written = file >= 0 && write(file, content.data(), content.size()) == ssize_t(content.size());
  written = file >= 0 && fsync(file) == 0 && written;
  if (file >= 0) close(file);
  if (written && rename(newName.c_str(), path.c_str()) == 0) return;
  if (file >= 0) unlink(newName.c_str());
  throw std::runtime_error("can't write " + path.string());
}

}  // namespace practice
