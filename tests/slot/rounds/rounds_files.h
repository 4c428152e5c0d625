// The files practice/slots/games/GAME/rounds.json, through which a slot game takes part in the tests of this folder.
#pragma once

#include <algorithm>

#include "engine/base/places.h"
#include "practice/files.h"
#include "session/json/json.h"

inline std::filesystem::path gamesFolder() { return sourceFolder() / "practice/slots/games"; }

inline std::vector<std::string> games() {
  std::vector<std::string> found;
  for (const auto& entry : std::filesystem::directory_iterator(gamesFolder())) {
    if (std::filesystem::exists(entry.path() / "rounds.json")) found.push_back(entry.path().filename());
  }
  std::ranges::sort(found);
  return found;
}

inline JSON fileOf(const std::string& game) {
  return JSON::Parse(*practice::readFileBelow(gamesFolder() / game, "rounds.json"));
}
