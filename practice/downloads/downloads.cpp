#include "practice/downloads/downloads.h"

#include "practice/files.h"
#include "practice/secrets.h"

namespace practice {
namespace {

// "en-us/common/screens" gives "en-us" and "common/screens"; a name without a folder gives "" and itself.
std::pair<std::string, std::string> cut(const std::string& path) {
  const std::size_t slash = path.find('/');
  return slash == path.npos ? std::pair{std::string(), path} : std::pair{path.substr(0, slash), path.substr(slash + 1)};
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

Downloads::Downloads(World& world) : Domain(world, "downloads") {
  file("config/", std::bind_front(&Downloads::configuration, this));
  file("i18nHash.json", std::bind_front(&Downloads::hashList, this));
  file("avatars/", std::bind_front(&Downloads::avatar, this));
  for (const char* server : {"bundles/", "bundles-1/", "bundles-2/", "bundles-3/"}) {
    file(server, std::bind_front(&Downloads::bundle, this));
  }
}

Downloads::Content Downloads::configuration(const std::string& path, const std::string& sample) {
  const Replies& replies = world().replies;
  const auto own = replies.file(path, sample);
  return own ? own : replies.file("config/language/" + cut(cut(path).second).second, sample);
}

// The hashes that the sample names stay as they are there.
Downloads::Content Downloads::hashList(const std::string& path, const std::string& sample) {
  static constexpr std::pair<const char*, const char*> kept[] = {{"gameMessage", "gameMessage.json"},
                                                                 {"gameIntroduce", "gameIntroduce2.json"},
                                                                 {"vipData", "VipData.json"},
                                                                 {"lobbyPriority", "lobbyPriority3.json"},
                                                                 {"appIntroduce", "appIntroduce.json"}};
  language_ = cut(cut(path).second).first;
  const JSON hashes = JSON::Parse(configuration(path, sample).value_or("{}"));
  for (const auto& [key, name] : kept) {
    if (!hashes.has(key)) hashes.Add(key, digestOf(world().file("config/" + language_ + "/" + name).value_or("")));
  }
  return hashes.ToString();
}

Downloads::Content Downloads::bundle(const std::string& path, const std::string& sample) {
  const std::filesystem::path& bundles = world().folders.bundles;
  if (bundles.empty()) return std::nullopt;
  const std::string name = cut(cut(path).second).second;  // without server and version
  // Mirrors have one list for all languages at this place. Each client is to find there the one for its own.
  const auto content = readFileBelow(bundles, name.find('/') == name.npos ? language_ + "/" + name : name);
  if (!content || sample.empty()) return content;
  return changedList(*content, JSON::Parse(world().replies.file("bundles/AssetFileHash.json", sample).value_or("")));
}

Downloads::Content Downloads::avatar(const std::string& path, const std::string& sample) {
  const auto uploaded = players().picture(std::filesystem::path(path).stem());
  return uploaded ? uploaded : world().replies.file(path, sample);
}

}  // namespace practice
