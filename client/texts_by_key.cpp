/*
 * Searches the content folder with all its subfolders for JSON files that lie directly in a folder
 * named like the language, and collects the non-empty texts of a key from the top level and three
 * sections.
 */
#include "client/texts_by_key.h"

#include "engine/base/read_file.h"
#include "shell/root/text_table.h"

std::vector<std::string> textsByKey(const std::filesystem::path& content, const std::string& language,
                                    const std::string& name) {
  // Only the first dot divides: "shop.buy.ok" is the key "buy.ok" in the table "shop". Without a
  // dot, all tables are searched.
  const auto dot = name.find('.');
  const std::string table = dot == name.npos ? "" : name.substr(0, dot);
  const std::string key = dot == name.npos ? name : name.substr(dot + 1);

  std::vector<std::string> texts;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(content)) {
    const std::filesystem::path& path = entry.path();
    if (path.extension() != ".json" || path.parent_path().filename() != language) continue;
    if (!table.empty() && path.stem() != table) continue;
    const JSON document = parseDocument(readFile(path).value_or(""));
    const auto take = [&](const JSON::Value& found) {
      if (!found.str().empty()) texts.push_back(withLineBreaks(found.str()));
    };
    take(document[key]);
    for (const char* section : {"message", "format", "button"}) take(document[section][key]);
  }
  return texts;
}
