// A bundle made from texts, for tests that load data files.
#pragma once

#include "engine/layouts/bundle.h"

#include <map>

class Files : public Bundle {
public:
  explicit Files(std::map<std::string, std::string> texts) : texts_(std::move(texts)) {
    for (const auto& [path, text] : texts_) files_.push_back(path);
  }

protected:
  std::optional<std::string> load(const std::string& path) const override { return texts_.at(path); }

private:
  std::map<std::string, std::string> texts_;
};
