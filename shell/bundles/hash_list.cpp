/*
 * Reads the server's list and looks up its entries. readHashList leaves out unfit names of folders
 * and files, so that keys made from the list can serve as paths; hashEntry splits such a key at
 * its first slash.
 */
#include "shell/bundles/hash_list.h"

#include "engine/base/log.h"
#include "shell/root/text_table.h"

bool isSafeName(std::string_view name) {
  constexpr std::string_view safe = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789.-_";
  // Barring a dot in front also bars "..", and a slash isn't among the allowed characters.
  return !name.empty() && !name.starts_with('.') && name.find_first_not_of(safe) == name.npos;
}

JSON readHashList(const std::string& text) {
  const JSON list = parseDocument(text);
  if (!list) return nullptr;
  JSON sound;
  const auto check = [](const std::string& name) {
    if (!isSafeName(name)) logWarning("the list of bundles names \"", name, "\", which is left out");
    return isSafeName(name);
  };
  for (const auto& [folder, files] : list) {
    if (!check(folder)) continue;
    JSON entries;
    for (const auto& [file, entry] : files) {
      if (check(file)) entries.Add(file, entry);
    }
    sound.Add(folder, entries);
  }
  return sound;
}

std::optional<HashEntry> hashEntry(const JSON& list, std::string_view key) {
  const std::size_t slash = key.find('/');
  if (slash == key.npos) return std::nullopt;
  const JSON::Value& entry = list[key.substr(0, slash)][key.substr(slash + 1)];
  // A value of another form counts as no entry, so reconcile() treats its file as outdated.
  if (!entry.isArray()) return std::nullopt;
  return HashEntry{entry[0].str(), entry[1].l()};
}
