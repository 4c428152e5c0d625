#include "practice/replies.h"

#include <algorithm>

#include "practice/files.h"
#include "session/json/json.h"

namespace practice {

std::optional<std::string> Replies::file(const std::string& name, const std::string& sample) const {
  static const std::string placeholder = "{web}";
  const std::size_t point = std::min(name.rfind('.'), name.size());
  auto text = readFileBelow(folder_, sample.empty() ? name : name.substr(0, point) + "/" + sample + name.substr(point));
  if (!text || !name.ends_with(".json")) return text;
  for (std::size_t at = 0; (at = text->find(placeholder, at)) != text->npos; at += web.size()) {
    text->replace(at, placeholder.size(), web);
  }
  return text;
}

JSON Replies::document(const std::string& route, const std::string& sample) const {
  return JSON::Parse(file(route + ".json", sample).value_or(""));
}

std::vector<std::string> Replies::routes(const std::string& folder) const {
  std::vector<std::string> routes;
  for (const auto& entry : std::filesystem::directory_iterator(folder_ / folder)) {
    if (entry.is_regular_file()) routes.push_back(entry.path().stem().string());
  }
  std::ranges::sort(routes);
  return routes;
}

}  // namespace practice
