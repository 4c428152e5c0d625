/*
 * Joins the loaded bundles of a folder into one for the engine. Each put() gathers all parts of
 * that folder anew and loads the joined bundle under the folder's name, so bundles can arrive one
 * by one. clear() unloads by folder as well.
 */
#include "shell/bundles/bundle_set.h"

#include "engine/engine.h"

namespace {

std::string folderOf(const std::string& key) { return key.substr(0, key.find('/')); }

class JoinedBundle : public Bundle {
public:
  explicit JoinedBundle(std::vector<BundlePtr> parts) : parts_(std::move(parts)) {
    for (const BundlePtr& part : parts_) files_.insert(files_.end(), part->files().begin(), part->files().end());
    // std::unique drops only equal neighbours, hence the sorting.
    std::sort(files_.begin(), files_.end());
    files_.erase(std::unique(files_.begin(), files_.end()), files_.end());
  }

private:
  std::optional<std::string> load(const std::string& path) const override {
    // If two parts hold the same path, the first one answers; put() collects them in the order of
    // their keys, so "lobby/pictures" comes before "lobby/screens". The path has to be in one of
    // them.
    const auto part = std::find_if(parts_.begin(), parts_.end(), [&](const BundlePtr& one) { return one->has(path); });
    return (*part)->read(path);
  }

  const std::vector<BundlePtr> parts_;
};

}  // namespace

void BundleSet::put(const std::string& key, BundlePtr bundle) {
  bundles_[key] = std::move(bundle);
  const std::string folder = folderOf(key);
  std::vector<BundlePtr> parts;
  for (const auto& [name, part] : bundles_) {
    if (folderOf(name) == folder) parts.push_back(part);
  }
  engine().content().load(folder, std::make_unique<JoinedBundle>(std::move(parts)), sharing_);
}

void BundleSet::clear() {
  for (const auto& [key, bundle] : bundles_) engine().content().unload(folderOf(key));
  bundles_.clear();
}

BundlePtr BundleSet::find(const std::string& key) const {
  const auto found = bundles_.find(key);
  return found == bundles_.end() ? nullptr : found->second;
}
