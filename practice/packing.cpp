#include "practice/packing.h"

#include "engine/layouts/bundle.h"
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

using Files = std::map<std::string, std::string>;  // content by path

constexpr const char* listName = "AssetFileHash.json";
constexpr const char* languageFolder = "text/";

bool isPicture(const std::string& path) {
  return path.ends_with(".pictures.xml") || path.ends_with(".png") || path.ends_with(".atlas.json");
}

// The files of a folder, sorted into its bundles: "screens", "pictures" and "text/LANGUAGE".
std::map<std::string, Files> sorted(const fs::path& folder) {
  std::map<std::string, Files> bundles;
  const auto all = Bundle::open(folder);
  for (const std::string& path : all->files()) {
    const std::string content = all->read(path).value_or("");
    if (!path.starts_with(languageFolder)) {
      bundles[isPicture(path) ? "pictures" : "screens"][path] = content;
      continue;
    }
    const std::size_t end = path.find('/', std::string(languageFolder).size());
    if (end != path.npos) bundles[path.substr(0, end)][path.substr(end + 1)] = content;
  }
  return bundles;
}

// A bundle may have nothing in it, but has to be there: a scene can't open without all of its three.
std::string packed(Files files) {
  if (files.empty()) files["empty"] = "";
  std::string archive = makeArchive(files);
  Encrypt(archive);
  return archive;
}

}  // namespace

void packContent(const fs::path& content, const fs::path& target) {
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
        if (hasLanguage) archive = packed(bundles[languageFolder + language]);
        const std::string own = withFamilyKey(file.substr(1), language);
        fs::create_directories(target / language / name);
        writeFile(target / language / name / own, archive);
        list[name].json().Add(own, JSON::Parse({digestOf(archive), archive.size()}));
      }
    }
  }
  for (const auto& [language, list] : lists) writeFile(target / language / listName, list.ToString());
}

}  // namespace practice
