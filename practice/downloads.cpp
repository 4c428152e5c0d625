#include "practice/downloads.h"

#include "practice/files.h"
#include "practice/replies.h"
#include "practice/secrets.h"
#include "session/json/json.h"

namespace practice {
namespace {

// "en-us/common/screens" gives "en-us" and "common/screens"; a name without a folder gives "" and itself.
std::pair<std::string, std::string> cut(const std::string& path) {
  const std::size_t slash = path.find('/');
  return slash == path.npos ? std::pair{std::string(), path} : std::pair{path.substr(0, slash), path.substr(slash + 1)};
}

std::optional<std::string> configuration(const std::string& folder, const std::string& name, const std::string& sample,
                                         const Replies& replies) {
  const auto own = replies.file("config/" + folder + "/" + name, sample);
  return own ? own : replies.file("config/language/" + name, sample);
}

// The hashes that the sample names stay as they are there.
std::string hashList(const std::string& language, const std::string& sample, const Replies& replies) {
  static constexpr std::pair<const char*, const char*> kept[] = {{"gameMessage", "gameMessage.json"},
                                                                 {"gameIntroduce", "gameIntroduce2.json"},
                                                                 {"vipData", "VipData.json"},
                                                                 {"lobbyPriority", "lobbyPriority3.json"},
                                                                 {"appIntroduce", "appIntroduce.json"}};
  const JSON hashes = JSON::Parse(configuration(language, "i18nHash.json", sample, replies).value_or("{}"));
  for (const auto& [name, file] : kept) {
    if (!hashes.has(name)) hashes.Add(name, digestOf(configuration(language, file, "", replies).value_or("")));
  }
  return hashes.ToString();
}

// The packer's list with the sample's entries in it. An entry of the sample that has a hash alone keeps the size.
std::string changedList(const std::string& list, const JSON& changes) {
  const JSON folders = JSON::Parse(list);
  for (const auto& [folder, files] : changes) {
    if (!folders.has(folder)) folders.Add(folder, JSON());
    for (const auto& [file, entry] : files) {
      const JSON::Value& known = folders[folder][file];
      if (known.exist() && entry.count() == 1) known[0] = entry[0];
      else folders[folder].json().Add(file, entry);
    }
  }
  return folders.ToString();
}

}  // namespace

std::optional<std::string> Downloads::file(const std::string& path, const std::string& sample, const Replies& replies) {
  const auto [server, place] = cut(path);
  const auto [folder, name] = cut(place);
  if (server.starts_with("bundles")) {
    const auto content = bundle(name);
    if (!content || sample.empty()) return content;
    return changedList(*content, JSON::Parse(replies.file("bundles/AssetFileHash.json", sample).value_or("")));
  }
  if (server != "config") return std::nullopt;
  if (name != "i18nHash.json") return configuration(folder, name, sample, replies);
  language_ = folder;
  return hashList(folder, sample, replies);
}

std::optional<std::string> Downloads::bundle(const std::string& path) const {
  if (bundles_.empty()) return std::nullopt;
  // Mirrors have one list for all languages at this place. Each client is to find there the one for its own.
  return readFileBelow(bundles_, path.find('/') == path.npos ? language_ + "/" + path : path);
}

}  // namespace practice
