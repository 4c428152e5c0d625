// The files that clients download from the practice service.
//
//   config/appData.json                          a configuration file, from the sample replies
//   config/en-us/VipData.json                    one for a language: from its folder, else from "language"
//   config/en-us/i18nHash.json                   the hashes of the files that clients keep, worked out from them
//   bundles/1.0.1/en-us/common/screens           a bundle as the packer wrote it, or its list "AssetFileHash.json"
//
// Mirrors of the bundle server are folders whose names begin with "bundles" as well.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

namespace practice {

class Replies;

class Downloads {
public:
  explicit Downloads(std::filesystem::path bundles) : bundles_(std::move(bundles)) {}

  // Nothing if there is no such file. The path comes from a client.
  std::optional<std::string> file(const std::string& path, const std::string& sample, const Replies& replies);

private:
  std::optional<std::string> bundle(const std::string& path) const;

  std::filesystem::path bundles_;
  std::string language_;  // of the list of hashes that was asked for last
};

}  // namespace practice
