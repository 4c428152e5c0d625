/*
 * Holds the loaded bundles by name and finds files in them: first in the bundle asked for, then in
 * the common ones, the latest loaded first. `data` parses an XML file once and keeps the result
 * with the bundle that the file came from. `unload` and `refresh` drop such results and call
 * `unloaded` with the bundle's name, and common bundles also hand their themes to `loadTheme`.
 */
#include "engine/layouts/content.h"

#include "engine/base/log.h"
#include "engine/layouts/theme.h"

Content::Content() = default;
Content::~Content() = default;

bool Content::load(const std::string& bundle, const std::filesystem::path& place, Sharing sharing) {
  return load(bundle, Bundle::open(place), sharing);
}

// Without files nothing happens, so a failed load leaves a bundle of the same name in place;
// otherwise the new one replaces it.
bool Content::load(const std::string& bundle, std::unique_ptr<Bundle> files, Sharing sharing) {
  if (!files) return false;
  unload(bundle);
  bundles_[bundle] = {std::move(files), sharing, {}};
  if (sharing == Sharing::Common) {
    // In front, so that it is searched before older ones: after loading "a" and then "b" the order
    // is b, a. The theme comes last because it is read through `bundles_`.
    common_.insert(common_.begin(), bundle);
    takeTheme(bundle);
  }
  return true;
}

void Content::unload(const std::string& bundle) {
  if (!isLoaded(bundle)) return;
  const std::string name = bundle;  // the caller's may lie in what goes now
  std::erase(common_, name);
  bundles_.erase(name);
  // Called last, when the bundle can no longer be found.
  unloaded(name);
}

void Content::takeTheme(const std::string& bundle) {
  for (const std::string& stem : stems("theme", bundle)) {
    if (const auto theme = data(stem, "theme", bundle)) loadTheme(*theme);
  }
}

// A bundle that is not loaded still reaches the common ones. One that is common itself comes first
// and is not repeated.
std::vector<std::string> Content::reach(std::string_view bundle) const {
  std::vector<std::string> names;
  if (bundles_.contains(bundle)) names.emplace_back(bundle);
  for (const std::string& name : common_) {
    if (name != bundle) names.push_back(name);
  }
  return names;
}

std::vector<std::string> Content::files(std::string_view bundle) const {
  const auto found = bundles_.find(bundle);
  return found == bundles_.end() ? std::vector<std::string>() : found->second.files->files();
}

Content::Place Content::find(std::string_view path, std::string_view bundle) const {
  for (const std::string& name : reach(bundle)) {
    // Not checked for a miss: `reach` gives only loaded names, as `load` and `unload` keep
    // `common_` in step with `bundles_`.
    const auto& [known, loaded] = *bundles_.find(name);
    if (loaded.files->has(path)) return {known, loaded.files.get()};
  }
  return {};
}

std::optional<std::string> Content::read(std::string_view path, std::string_view bundle) const {
  const Place place = find(path, bundle);
  // The first bundle that has the path decides. If its file is damaged, the result is nothing, not
  // the file of the next bundle.
  return place ? place.files->read(path) : std::nullopt;
}

// Null only when no bundle in reach has the file. One that cannot be read or parsed gives an empty
// element, which is kept too, so it is not tried again before the bundle changes. Whoever holds an
// element keeps it alive after the bundle has gone.
std::shared_ptr<const DataElement> Content::data(std::string_view stem, std::string_view kind,
                                                 std::string_view bundle) {
  const std::string path = joined(stem, ".", kind, ".xml");
  const Place place = find(path, bundle);
  if (!place) return nullptr;
  auto& known = bundles_.find(place.bundle)->second.data;
  const auto found = known.find(path);
  if (found != known.end()) return found->second;
  const auto text = place.files->read(path);
  auto element = text ? readData(*text, place.bundle + "/" + path) : std::nullopt;
  return known[path] = std::make_shared<const DataElement>(std::move(element).value_or(DataElement()));
}

// Looks in this bundle alone, not in the common ones. For the kind "theme", "ui/main.theme.xml"
// gives "ui/main".
std::vector<std::string> Content::stems(std::string_view kind, std::string_view bundle) const {
  std::vector<std::string> result;
  const std::string ending = joined(".", kind, ".xml");
  for (const std::string& path : files(bundle)) {
    if (path.ends_with(ending)) result.push_back(path.substr(0, path.size() - ending.size()));
  }
  return result;
}

bool Content::refresh() {
  std::vector<std::string> changed;
  for (auto& [name, bundle] : bundles_) {
    if (!bundle.files->refresh()) continue;
    bundle.data.clear();
    changed.push_back(name);
  }
  // A second pass, so that whoever is called finds all bundles up to date, and may load or unload
  // some without disturbing the loop over `bundles_`.
  for (const std::string& name : changed) {
    if (std::find(common_.begin(), common_.end(), name) != common_.end()) takeTheme(name);
    unloaded(name);
  }
  return !changed.empty();
}
