/*
 * Turns content folders into scrambled archives and keeps them in the store under digests. The
 * constructor reads the files and works out a key per folder, with the shared folders first, since
 * the other keys depend on them. missing() compares those keys with the store, pack() draws and
 * writes what is lacking while holding the folder's key for itself, and publish() links the
 * archives into place and writes the lists. Two kinds of record make repeats cheap: one per
 * folder, naming its archives, and one per drawn piece, holding its finished files.
 */
#include "practice/packing.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "practice/files.h"
#include "practice/game_list.h"
#include "practice/game_pictures.h"
#include "practice/secrets.h"
#include "session/json/json.h"
#include "shell/bundles/bundle_lists.h"
#include "shell/bundles/scrambling.h"
#include "shell/root/language_manager.h"

#include <sstream>

namespace fs = std::filesystem;

namespace practice {
namespace {

constexpr const char* commonFolder = "common";
constexpr const char* sharedFolders[] = {"app", commonFolder};  // all may use their recipes and colours
constexpr const char* listName = "AssetFileHash.json";
constexpr std::string_view languageFolder = "text/";

// What is packed of a folder. Files that are made from others belong here too: all that this gives counts as its input.
PackedFiles sourcesOf(const fs::path& content, const std::string& folder) {
  const auto all = Bundle::open(content / folder);
  if (!all) throw std::runtime_error("can't read " + folder);
  PackedFiles sources;
  // A listed file that gives no content is taken as an empty one, so its path still counts in the
  // key.
  for (const std::string& path : all->files()) sources[path] = all->read(path).value_or("");
  const JSON games = readGameList(content);
  // merge() keeps what is there already, so a file of the folder wins over a generated one of the
  // same path. The scene configurations below are assigned instead, and replace such a file.
  sources.merge(gamePictures(folder, games));
  if (folder == commonFolder && !games.empty()) {
    for (const std::string language : languageManager::languages) {
      sources[std::string(languageFolder) + language + "/SceneConfig.json"] = sceneConfig(games, language).ToString();
    }
  }
  return sources;
}

// Gathers all that a folder's result depends on, as one text to be digested: its own files whole,
// but of the shared folders only the files that its recipes draw on. So a change to an unused
// shared file leaves the key as it was.
std::string inputsOf(const PackedFiles& sources, const std::map<std::string, PackedFiles>& shared) {
  std::string inputs, recipes;
  for (const auto& [path, bytes] : sources) {
    addInput(inputs, path, bytes);
    if (path.ends_with(".pictures.xml")) recipes += bytes;
  }
  // A multimap, as "app" and "common" may both have a recipe at the same path.
  std::multimap<std::string, std::string> others;
  for (const auto& [name, folder] : shared) {
    for (const auto& [path, bytes] : folder) {
      if (path.ends_with(".pictures.xml")) others.emplace(path, bytes);
    }
  }
  recipes = withNamedRecipes(std::move(recipes), std::move(others));
  for (const auto& [name, folder] : shared) {
    // Marks where each shared folder begins, even if nothing of it is used. A file used from "app"
    // gives "/", file, "/", and the same file used from "common" gives "/", "/", file, so the keys
    // differ.
    inputs += "/";  // as no path begins
    for (const auto& [path, bytes] : folder) {
      if (drawsOn(recipes, path)) addInput(inputs, path, bytes);
    }
  }
  return inputs;
}

// Several files as one entry of the store, and back.
std::string toEntry(const PackedFiles& files) {
  std::string entry;
  for (const auto& [path, bytes] : files) addInput(entry, path, bytes);
  return entry;
}

// Reads a line with the path, a line with the size, then exactly that many raw bytes, with the
// next path right behind them: "a.txt", "3", "xyz". The size lets the bytes hold line breaks; a
// path must not have any.
PackedFiles fromEntry(const std::string& entry) {
  PackedFiles files;
  std::istringstream stream(entry);
  for (std::string path, size; std::getline(stream, path) && std::getline(stream, size);) {
    std::string& bytes = files[path];
    bytes.resize(std::stoul(size));
    stream.read(bytes.data(), std::ssize(bytes));
  }
  return files;
}

// The warnings and errors that are logged while it lives.
struct Mistakes {
  // Has to stand before the listener, which writes into it: members are destroyed in reverse
  // order, so the listener goes first. As the listener holds this object's address, the object
  // must stay where it was made.
  std::string text;
  LogListener listener{[this](LogLevel level, const std::string& line) {
    if (level != LogLevel::Info) text += line + "\n";
  }};
};

bool isPicture(const std::string& path, const PackedFiles& all) {
  // The dot is kept when the ending is exchanged: "map.json" less four characters is "map.", and
  // with "png" it is "map.png". A JSON file without such a neighbour belongs to the screens.
  return path.ends_with(".png") || (path.ends_with(".json") && all.contains(path.substr(0, path.size() - 4) + "png"));
}

// The finished files of a folder, sorted into its bundles: "screens", "pictures" and "text/LANGUAGE".
std::map<std::string, PackedFiles> sorted(const std::string& name, const PackedFiles& sources, const Maker& maker) {
  std::map<std::string, PackedFiles> bundles;
  PackedFiles shared;
  for (const auto& [path, bytes] : sources) {
    // For "text/en/a.json" the search starts behind "text/" and finds the slash at 7, which gives
    // the bundle "text/en" and the path "a.json". A file directly below "text/" has no second
    // slash and goes into no bundle.
    const std::size_t end = path.starts_with(languageFolder) ? path.find('/', languageFolder.size()) : path.npos;
    if (end != path.npos) bundles[path.substr(0, end)][path.substr(end + 1)] = bytes;
    else if (!path.starts_with(languageFolder)) shared[path] = bytes;
  }

  // Pictures that carry words may be drawn like others of the folder.
  Content& content = engine().content();
  content.load(name, std::make_unique<Files>(std::move(shared)), Sharing::Common);
  for (auto& [language, files] : bundles) {
    content.load(language, std::make_unique<Files>(std::move(files)));
    // The sources were moved into the engine's content, so the emptied map can take the finished
    // files in their place.
    files = finishedFiles(language, maker);
    content.unload(language);
  }
  const PackedFiles finished = finishedFiles(name, maker);
  for (const auto& [path, bytes] : finished) bundles[isPicture(path, finished) ? "pictures" : "screens"][path] = bytes;
  content.unload(name);
  return bundles;
}

// A bundle may have nothing in it, but has to be there: a scene can't open without all of its three.
std::string packed(PackedFiles files) {
  // The placeholder also covers a language for which the folder has no texts at all.
  if (files.empty()) files["empty"] = "";
  std::string archive = makeArchive(files);
  Encrypt(archive);
  return archive;
}

// The archives of a folder, by the names of their files.
PackedFiles archives(std::map<std::string, PackedFiles> bundles) {
  PackedFiles files;
  for (const std::string bundle : oriBundles_str) {
    const std::string kind = bundle.substr(1);
    for (const char* language : languageManager::languages) {
      const std::string file = withFamilyKey(kind, language);
      // A kind whose file name doesn't depend on the language turns up again with each further
      // language. Its files were moved out the first time, so packing it again would replace the
      // archive with an empty one.
      if (files.contains(file)) continue;
      files[file] = packed(std::move(bundles[file == kind ? kind : std::string(languageFolder) + language]));
    }
  }
  return files;
}

}  // namespace

Packing::Packing(const fs::path& content, PackStore store, std::string code)
    : store_(std::move(store)), code_(std::move(code)) {
  // The languages become part of every key, so a changed set of them makes all folders count as
  // missing.
  for (const char* language : languageManager::languages) code_ += language;
  for (const char* name : sharedFolders) {
    if (fs::is_directory(content / name)) shared_[name] = sourcesOf(content, name);
  }
  for (const auto& entry : fs::directory_iterator(content)) {
    // "common" is packed like any other folder, besides being shared.
    if (entry.is_directory() && entry.path().filename() != "app") add(entry.path());
  }
}

// The path must not end in a slash, or the name would be empty. A name that is there already gets
// the new sources and key.
void Packing::add(const fs::path& place) {
  const std::string name = place.filename();
  Folder& folder = folders_[name];
  folder.sources = sourcesOf(place.parent_path(), name);
  // The name is part of the key, so two folders with equal files still have a record each.
  folder.key = digestOf(code_ + name + "\n" + inputsOf(folder.sources, shared_)) + ".folder";
}

std::vector<std::string> Packing::missing() const {
  std::vector<std::string> names;
  for (const auto& [name, folder] : folders_) {
    if (!isPacked(folder)) names.push_back(name);
  }
  return names;
}

// The record alone is not enough, since a sweep may have dropped an archive that it names. Asking
// for the archives also counts as using them, which keeps them from being swept early.
bool Packing::isPacked(const Folder& folder) const {
  const JSON record = JSON::Parse(store_.read(folder.key).value_or(""));
  const auto isKept = [this](const JSON::Pair& bundle) { return store_.has(bundle.value[0].str()); };
  const JSON& bundles = record["bundles"].json();
  return record && std::all_of(bundles.begin(), bundles.end(), isKept);
}

void Packing::pack(const std::string& name) const {
  const Folder& folder = folders_.at(name);
  store_.alone(folder.key, [&] {
    if (isPacked(folder)) return;  // by the one who was waited for
    const Mistakes mistakes;
    for (const auto& [shared, files] : shared_) {
      engine().content().load(shared, std::make_unique<Files>(files), Sharing::Common);
    }
    const JSON bundles;
    const Maker maker = std::bind_front(&Packing::remembered, this);
    for (const auto& [file, archive] : archives(sorted(name, folder.sources, maker))) {
      const std::string digest = digestOf(archive);
      // Archives are named by their own content, so equal ones from different folders are stored
      // once.
      if (!store_.has(digest)) store_.write(digest, archive);
      bundles.Add(file, JSON::Parse({digest, archive.size()}));
    }
    engine().content().unload(commonFolder);
    // Written last: a record in the store means that its archives were written before it. If
    // drawing throws, there is no record and the folder stays missing.
    store_.write(folder.key, JSON{{"bundles", bundles}, {"mistakes", mistakes.text}}.ToString());
  });
}

// Looks up finished files by the digest of their inputs and calls `make` only if there are none.
// No folder name is added to the key, so equal inputs share one entry wherever they come from.
PackedFiles Packing::remembered(const std::string& inputs, const std::function<PackedFiles()>& make) const {
  const std::string key = digestOf(code_ + inputs) + ".finished";
  if (const auto entry = store_.read(key)) return fromEntry(*entry);
  const Mistakes mistakes;
  PackedFiles files = make();
  if (mistakes.text.empty()) store_.write(key, toEntry(files));  // else they shall be told again
  return files;
}

// Needs a record for every folder and throws at the first that has none; what was linked for the
// folders before it stays in place.
std::string Packing::publish(const fs::path& target) const {
  std::map<std::string, JSON> lists;  // by language
  std::string mistakes;
  for (const auto& [name, folder] : folders_) {
    const JSON record = JSON::Parse(store_.read(folder.key).value_or(""));
    if (!record) throw std::runtime_error(name + " has not been packed");
    mistakes += record["mistakes"].str();
    for (const char* language : languageManager::languages) {
      const JSON files;
      for (const std::string bundle : oriBundles_str) {
        const std::string file = withFamilyKey(bundle.substr(1), language);
        store_.link(record["bundles"][file][0].str(), target / language / name / file);
        files.Add(file, record["bundles"][file]);
      }
      lists[language].Add(name, files);
    }
  }
  // The lists come after all links, so they don't name a file that is not there yet.
  for (const auto& [language, list] : lists) writeFile(target / language / listName, list.ToString());
  return mistakes;
}

// The store lies within the target, so a second run to the same place packs only what has changed.
void packContent(const fs::path& content, const fs::path& target) {
  const Packing packing(content, PackStore(target / ".store"));
  for (const std::string& folder : packing.missing()) packing.pack(folder);
  packing.publish(target);
}

}  // namespace practice
