#include "practice/packing.h"

#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/packer/packer.h"
#include "practice/files.h"
#include "practice/secrets.h"
#include "session/json/json.h"
#include "shell/bundles/bundle_lists.h"
#include "shell/bundles/scrambling.h"
#include "shell/root/language_manager.h"

#include <map>
#include <set>

namespace fs = std::filesystem;

namespace practice {
namespace {

constexpr const char* commonFolder = "common";
constexpr const char* listName = "AssetFileHash.json";
constexpr std::string_view languageFolder = "text/";

bool isPicture(const std::string& path, const PackedFiles& all) {
  return path.ends_with(".png") || (path.ends_with(".json") && all.contains(path.substr(0, path.size() - 4) + "png"));
}

// The finished files of a folder, sorted into its bundles: "screens", "pictures" and "text/LANGUAGE".
std::map<std::string, PackedFiles> sorted(const fs::path& folder) {
  std::map<std::string, PackedFiles> bundles;
  PackedFiles shared;
  const auto all = Bundle::open(folder);
  for (const std::string& path : all->files()) {
    std::string content = all->read(path).value_or("");
    const std::size_t end = path.starts_with(languageFolder) ? path.find('/', languageFolder.size()) : path.npos;
    if (end != path.npos) bundles[path.substr(0, end)][path.substr(end + 1)] = std::move(content);
    else if (!path.starts_with(languageFolder)) shared[path] = std::move(content);
  }

  // Pictures that carry words may be drawn like others of the folder.
  Content& content = engine().content();
  const std::string name = folder.filename();
  content.load(name, std::make_unique<Files>(std::move(shared)), Sharing::Common);
  for (auto& [language, files] : bundles) {
    content.load(language, std::make_unique<Files>(std::move(files)));
    files = finishedFiles(language);
    content.unload(language);
  }
  const PackedFiles finished = finishedFiles(name);
  for (const auto& [path, bytes] : finished) bundles[isPicture(path, finished) ? "pictures" : "screens"][path] = bytes;
  if (name != commonFolder) content.unload(name);
  return bundles;
}

// A bundle may have nothing in it, but has to be there: a scene can't open without all of its three.
std::string packed(PackedFiles files) {
  if (files.empty()) files["empty"] = "";
  std::string archive = makeArchive(files);
  Encrypt(archive);
  return archive;
}

}  // namespace

void packContent(const fs::path& content, const fs::path& target) {
  // All folders may use recipes and colours of these two.
  for (const char* shared : {"app", commonFolder}) {
    if (fs::is_directory(content / shared)) engine().content().load(shared, content / shared, Sharing::Common);
  }
  std::set<fs::path> folders;
  for (const auto& entry : fs::directory_iterator(content)) {
    if (entry.is_directory() && entry.path().filename() != "app") folders.insert(entry.path());
  }
  std::map<std::string, JSON> lists;  // by language
  for (const char* language : languageManager::languages) lists[language] = JSON();
  for (const fs::path& folder : folders) {
    const std::string name = folder.filename();
    auto bundles = sorted(folder);
    for (const auto& [language, list] : lists) list.Add(name, JSON());
    for (const std::string file : oriBundles_str) {
      const bool hasLanguage = file.ends_with('.');
      std::string archive = hasLanguage ? "" : packed(bundles[file.substr(1)]);
      for (const auto& [language, list] : lists) {
        if (hasLanguage) archive = packed(bundles[std::string(languageFolder) + language]);
        const std::string own = withFamilyKey(file.substr(1), language);
        fs::create_directories(target / language / name);
        writeFile(target / language / name / own, archive);
        list[name].json().Add(own, JSON::Parse({digestOf(archive), archive.size()}));
      }
    }
  }
  engine().content().unload(commonFolder);
  for (const auto& [language, list] : lists) writeFile(target / language / listName, list.ToString());
}

}  // namespace practice
