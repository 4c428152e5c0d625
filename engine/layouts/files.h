// A bundle made from files in memory, by path: for tests, and for the packer.
#pragma once

#include "engine/layouts/bundle.h"

#include <map>

class Files : public Bundle {
public:
  explicit Files(std::map<std::string, std::string> bytes) : bytes_(std::move(bytes)) {
    for (const auto& [path, content] : bytes_) files_.push_back(path);
  }

protected:
  std::optional<std::string> load(const std::string& path) const override { return bytes_.at(path); }

private:
  std::map<std::string, std::string> bytes_;
};
