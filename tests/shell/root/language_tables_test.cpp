// All languages must have the same tables, texts and places to fill: a text that one lacks would be missing on screen.
#include "engine/base/places.h"
#include "session/json/json.h"
#include "shell/root/language_manager.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>

using testing::ElementsAreArray;
using testing::IsSupersetOf;
namespace fs = std::filesystem;

namespace {

// The folders that hold one for each language: that of the client itself, and those of the bundles.
std::vector<fs::path> tableFolders() {
  std::vector<fs::path> folders;
  for (const char* content : {"content", "showroom/content"}) {
    for (const auto& entry : fs::directory_iterator(sourceFolder() / content)) {
      for (const char* tables : {"Config/Lan", "text"}) {
        if (fs::exists(entry.path() / tables)) folders.push_back(entry.path() / tables);
      }
    }
  }
  return folders;
}

JSON read(const fs::path& file) {
  std::ifstream stream(file);
  return JSON::Parse(std::string{std::istreambuf_iterator<char>(stream), {}});
}

// Notes each text with the places in it: "System.download_msg {0} {1:N2}".
void collect(const JSON& table, const std::string& path, std::vector<std::string>& texts) {
  static const std::regex place(R"(\{[^}]*\})");
  for (const auto& [name, value] : table) {
    if (value.isObject()) {
      collect(value.json(), path + name + ".", texts);
      continue;
    }
    const std::string& text = value.str();
    EXPECT_TRUE(value.isArray() || !text.empty()) << path << name << " is empty";
    std::vector<std::string> places;
    for (std::sregex_iterator i(text.begin(), text.end(), place), end; i != end; ++i) places.push_back(i->str());
    std::sort(places.begin(), places.end());
    texts.push_back(path + name);
    for (const std::string& one : places) texts.back() += " " + one;
  }
}

std::vector<std::string> textsOf(const std::string& language) {
  std::vector<std::string> texts;
  for (const fs::path& tables : tableFolders()) {
    for (const auto& entry : fs::directory_iterator(tables / language)) {
      if (entry.path().extension() != ".json") continue;  // a picture that carries words
      const JSON table = read(entry.path());
      EXPECT_TRUE(table) << entry.path();
      collect(table, entry.path().stem().string() + ".", texts);
    }
  }
  std::sort(texts.begin(), texts.end());
  return texts;
}

TEST(LanguageTables, AreAlikeInAllLanguages) {
  const auto expected = textsOf("en-us");
  EXPECT_THAT(expected, IsSupersetOf({"System.btn_know", "System.download_msg {0} {1:N2}", "Newbie.defaultPhrase"}));
  for (const char* language : languageManager::languages) {
    EXPECT_THAT(textsOf(language), ElementsAreArray(expected)) << language;
  }
}

}  // namespace
