/*
 * Indexes the sample files once at the start, by the part of their path after "/replies/", and
 * answers lookups from that table. Contents are read at each request, but a file added later is
 * not found, and a client's name can reach only what the table lists.
 */
#include "practice/core/replies.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/replace_all.h"
#include "practice/files.h"
#include "session/json/json.h"

namespace practice {

Replies::Replies(const std::filesystem::path& root) {
  static const std::string marker = "/replies/";
  for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
    const std::string below = "/" + entry.path().lexically_relative(root).string();
    // The path "/bank/replies/web/a.json" gives the name "web/a.json".
    const std::size_t at = below.find(marker);
    if (at == below.npos || !entry.is_regular_file()) continue;
    const auto [known, isFirst] = files_.emplace(below.substr(at + marker.size()), entry.path());
    if (!isFirst) throw std::runtime_error(entry.path().string() + " is a second " + known->second.string());
  }
}

std::optional<std::string> Replies::file(const std::string& name, const std::string& sample) const {
  static const std::string placeholder = "{web}";
  // A name without a point counts as all stem. With the sample "x", "game/a.b.json" becomes
  // "game/a.b/x.json", as only the last point splits it.
  const std::size_t point = std::min(name.rfind('.'), name.size());
  const auto found = files_.find(sample.empty() ? name : name.substr(0, point) + "/" + sample + name.substr(point));
  const auto text = found == files_.end() ? std::nullopt : readFile(found->second);
  if (!text || !name.ends_with(".json")) return text;
  return replaceAll(*text, placeholder, web);
}

JSON Replies::document(const std::string& route, const std::string& sample) const {
  return JSON::Parse(file(route + ".json", sample).value_or(""));
}

std::vector<std::string> Replies::routes(const std::string& folder) const {
  std::vector<std::string> routes;
  for (const auto& file : files_) {
    // Only files directly in the folder count; those one level deeper are samples of a route.
    if (!file.first.starts_with(folder + "/") || file.first.find('/', folder.size() + 1) != file.first.npos) continue;
    routes.push_back(file.second.stem().string());
  }
  return routes;
}

}  // namespace practice
