// Bundles that are loaded, by their keys: "lobby/screens", "lobby/pictures", ….
//
// For the engine the bundles of one folder are one: a layout in "lobby/screens" finds the pictures of "lobby/pictures".
#pragma once

#include "engine/layouts/content.h"

#include <map>
#include <memory>
#include <string>

using BundlePtr = std::shared_ptr<const Bundle>;
using Bundles = std::map<std::string, BundlePtr>;

class BundleSet {
public:
  // Who finds their files: every layout, or only those in the same folder.
  explicit BundleSet(Sharing sharing) : sharing_(sharing) {}

  void put(const std::string& key, BundlePtr bundle);
  // Unloads them all, with everything that was made from them.
  void clear();

  bool contains(const std::string& key) const { return bundles_.contains(key); }
  BundlePtr find(const std::string& key) const;  // null if it isn't loaded
  std::size_t size() const { return bundles_.size(); }

private:
  const Sharing sharing_;
  Bundles bundles_;
};
