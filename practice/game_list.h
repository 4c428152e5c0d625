// The one list of games, content/games.json, from which the client's table and the servers' lists are made.
//
//   {"gameID": "1000", "prefix": "XX", "kind": "slot", "tab": "slots", "scene": "1000", "direction": 0, "world": "palace",
//    "line": 50, "unLockRoom": 0, "unLockLevel": 0, "lineBets": [[1, 2, 5], …], "names": {"en-us": …}}
//
// "prefix" is for readers: the names of the game's classes begin with it.
// "kind" is "slot", "table" or "fishing"; "lineBets" has a list for each room. The lobby shows the games in the list's
// order, each also under its "tab": "slots", "tables" or "arcade". A game without a scene is announced as coming.
// "world" names the land behind its loading screen, in content/common/worlds.pictures.xml; "worldColours" may change some
// of that one's colours.
// Any member may be an object with a value for each language, as "names" is.
#pragma once

#include <filesystem>
#include <string>

#include "session/json/json.h"

namespace practice {

// Throws std::runtime_error if the file is malformed. A folder without one has no games.
JSON readGameList(const std::filesystem::path& content);

inline bool isSlotGame(const JSON::Value& game) { return game["kind"].str() == "slot"; }

// The value in that language, if it has languages.
const JSON::Value& inLanguage(const JSON::Value& value, const std::string& language);

// The client's table "SceneConfig". It has all members of a row that are not the server's to tell.
JSON sceneConfig(const JSON& games, const std::string& language);

}  // namespace practice
