// The files that clients download from the practice service.
//
//   config/appData.json                          a configuration file, from the sample replies
//   config/en-us/VipData.json                    one for a language: from its folder, else from "language"
//   config/en-us/i18nHash.json                   the hashes of the files that clients keep, worked out from them
//   bundles/1.0.1/en-us/common/screens           a bundle as the packer wrote it, or its list "AssetFileHash.json"
//   avatars/10001.png                            the picture that the player has uploaded, else a sample
//
// The bundle server has the mirrors "bundles-1" to "bundles-3".
#pragma once

#include "practice/core/domain.h"

namespace practice {

class Downloads : public Domain {
public:
  explicit Downloads(World& world);

private:
  using Content = std::optional<std::string>;

  Content configuration(const std::string& path, const std::string& sample);
  Content hashList(const std::string& path, const std::string& sample);
  Content bundle(const std::string& path, const std::string& sample);
  Content avatar(const std::string& path, const std::string& sample);

  std::string language_;  // of the list of hashes that was asked for last
};

}  // namespace practice
