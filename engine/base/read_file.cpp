/*
 * Reads a file's bytes through a string stream; a directory, which Linux lets a stream open,
 * counts as missing.
 */
#include "engine/base/read_file.h"

#include <fstream>
#include <sstream>

std::optional<std::string> readFile(const std::filesystem::path& path) {
  std::ifstream file(path, std::ios::binary);
  std::error_code ignored;
  if (!file || std::filesystem::is_directory(path, ignored)) return std::nullopt;
  std::ostringstream content;
  content << file.rdbuf();
  return std::move(content).str();
}
