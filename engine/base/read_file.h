#pragma once

#include <filesystem>
#include <optional>
#include <string>

// The file's whole content, or nothing when there is no such file.
std::optional<std::string> readFile(const std::filesystem::path& path);
