/*
 * Reads the list of games and makes the client's table from it. `sceneConfig` copies each game's
 * row without the server's members, puts the values into one language with `inLanguage`, and adds
 * a name or a banner.
 */
#include "practice/game_list.h"

#include <set>
#include <stdexcept>

#include "practice/files.h"

namespace practice {

JSON readGameList(const std::filesystem::path& content) {
  const JSON games = JSON::Parse(readFileBelow(content, "games.json").value_or("[]"));
  if (!games.isArray()) throw std::runtime_error("games.json is not a list");
  return games;
}

// Falls back to "en-us"; a value with neither, such as a plain number, is given as it is. The
// result refers into `value`, which must outlive it.
const JSON::Value& inLanguage(const JSON::Value& value, const std::string& language) {
  if (value.has(language)) return value[language];
  return value.has("en-us") ? value["en-us"] : value;
}

JSON sceneConfig(const JSON& games, const std::string& language) {
  // "names" is left out because it comes back below as "name", in one language.
  const std::set<std::string> leftOut{"prefix", "kind", "tab", "names", "lineBets", "unLockRoom", "unLockLevel", "new",
                                      "world", "worldColours"};
  const JSON table(0);
  for (const auto& [unnamed, game] : games) {
    const JSON row;
    for (const auto& [key, value] : game) {
      if (!leftOut.contains(key)) row.Add(key, inLanguage(value, language));
    }
    // A name makes a slot game of it; any other game needs a banner to get a card.
    if (isSlotGame(game)) row.Set("name", inLanguage(game["names"], language));
    else row.Set("lobbyBanner", "lobby_btn_game" + game["gameID"].str());
    table.Add(row);
  }
  return table;
}

}  // namespace practice
