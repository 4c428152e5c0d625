/*
 * Reads stored answers from below one folder; document goes through file, so samples and the web
 * address work alike for both.
 */
#include "practice/replies.h"

#include <algorithm>

#include "engine/base/replace_all.h"
#include "practice/files.h"
#include "session/json/json.h"

namespace practice {

std::optional<std::string> Replies::file(const std::string& name, const std::string& sample) const {
  static const std::string placeholder = "{web}";
  // Without a point this is the end of the name. With the sample "rich", "a/b.json" becomes
  // "a/b/rich.json".
  const std::size_t point = std::min(name.rfind('.'), name.size());
  auto text = readFileBelow(folder_, sample.empty() ? name : name.substr(0, point) + "/" + sample + name.substr(point));
  if (!text || !name.ends_with(".json")) return text;
  return replaceAll(*text, placeholder, web);
}

JSON Replies::document(const std::string& route, const std::string& sample) const {
  return JSON::Parse(file(route + ".json", sample).value_or(""));
}

std::vector<std::string> Replies::routes(const std::string& folder) const {
  std::vector<std::string> routes;
  for (const auto& entry : std::filesystem::directory_iterator(folder_ / folder)) {
    if (entry.is_regular_file()) routes.push_back(entry.path().stem().string());
  }
  // A directory is listed in no particular order.
  std::ranges::sort(routes);
  return routes;
}

}  // namespace practice
