// The server's list of bundles, "AssetFileHash.json": {FOLDER: {FILE: [HASH, BYTES], …}, …}.
#pragma once

#include "session/json/json.h"

#include <cstdint>
#include <optional>

// Whether a name from a server may become part of a path on this device: letters, digits, ".", "-" and "_", and not
// hidden. So no list can reach beyond the folder of downloads.
bool isSafeName(std::string_view name);

// Reads a list. Entries with other names are left out and logged.
JSON readHashList(const std::string& text);

struct HashEntry {
  std::string hash;  // compared as it is; nobody works it out here
  std::int64_t size = 0;
  friend bool operator==(const HashEntry&, const HashEntry&) = default;
};
// The entry of "FOLDER/FILE", if there is one.
std::optional<HashEntry> hashEntry(const JSON& list, std::string_view key);
