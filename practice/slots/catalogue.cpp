/*
 * Keeps the list of games and, by game ID, the rules of the slot games that can be played, and
 * tells clients about both. The rows of the list are shared JSON objects: a change made through
 * `row` reaches the list itself. The route and the files build their answers from the list when
 * they are asked, so they show such a change from then on.
 */
#include "practice/slots/catalogue.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/places.h"
#include "practice/game_list.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

bool isOpen(const JSON& game) { return !game["scene"].str().empty(); }
// A state that has been set goes before the one that follows from the scene: 0 for an open game, 1
// for one without a scene.
int stateOf(const JSON& game) { return game.has("state") ? game["state"].i() : isOpen(game) ? 0 : 1; }

// Of "config/en-us/gameIntroduce2.json".
std::string languageOf(const std::string& path) { return std::filesystem::path(path).parent_path().filename(); }

// Gems and machines get one entry for each room, but the servers one for each pair of room and
// server: two rooms with three servers would give six.
JSON slotGameInfo(const JSON& game) {
  const JSON gems(0), machines(0), servers(0);
  for (int room = 0; room < game["lineBets"].count(); ++room) {
    std::vector<int> byLevel;
    // Levels count from 1, so a room with four bets gets 1, 2, 3, 4.
    for (int level = 0; level < game["lineBets"][room].count(); ++level) byLevel.push_back(level + 1);
    gems.Add(byLevel);
    machines.Add(Catalogue::machineCount);
    for (const auto& [id, from, to] : Catalogue::servers) {
      servers.Add(JSON{{"roomNO", room}, {"serverID", id}, {"macFrom", from}, {"macTo", to}});
    }
  }
  return {{"gameID", game["gameID"]},
          {"state", stateOf(game)},
          {"unLockRoom", game["unLockRoom"].i()},
          {"unLockLevel", game["unLockLevel"].i()},
          {"new", game["new"].i()},
          {"line", game["line"].i()},
          {"lineBets", game["lineBets"]},
          {"gemPayouts", gems},
          {"macNumbers", machines},
          {"servers", servers}};
}

}  // namespace

Catalogue::Catalogue(World& world) : Domain(world, "catalogue"), games_(readGameList(sourceFolder() / "content")) {
  web("prefab/getGameInfo", &Catalogue::gameInfo);
  order("state", &Catalogue::changeState);
  // Registers a file that is made from the list at each request, unless a sample has been ordered,
  // which is then read from the replies instead.
  const auto serve = [this](const std::string& name, auto make) {
    file(name, [this, name, make](const std::string& path, const std::string& ordered) {
      if (!ordered.empty()) return this->world().replies.file("config/language/" + name, ordered);
      return std::optional(make(path).ToString());
    });
  };
  serve("gameIntroduce2.json", [this](const std::string& path) { return introductions(languageOf(path)); });
  serve("lobbyPriority3.json", [this](const std::string&) { return tabs(); });
  // Has to come before the loop, which looks for the rules of each open slot game and warns where
  // there are none.
  addSlotGames(*this);
  for (const auto& [name, game] : games_) {
    const std::string& id = game["gameID"].str();
    if (isSlotGame(game) && isOpen(game.json()) && !rules(id)) {
      logWarning("practice can't play the game ", id, ": see practice/slots/README.md");
    }
  }
}

void Catalogue::add(std::unique_ptr<SlotGame> game) {
  // Taken before the game is moved away in the next statement.
  const std::string id = game->id();
  const bool isNew = rules_.insert_or_assign(id, std::move(game)).second;
  const auto parameters = [this, id](const std::string&, const std::string&) {
    // Looks the rules up at each request and doesn't hold the game, so after a replacement the
    // file tells the new one's parameters. That is why the file is registered only once for each
    // ID.
    return std::optional(rules(id)->parameters().ToString());
  };
  if (isNew) file("games/" + id + ".json", parameters);
}

// Adds an unknown game as a new row. In a known one it overwrites only the members that are named:
// a change with just "gameID" and "state" leaves the bets and names alone.
void Catalogue::list(const JSON& changes) {
  const JSON known = row(changes["gameID"].str());
  if (!known) return games_.Add(changes);
  for (const auto& [key, value] : changes) known.Set(key, value);
}

// Gives the shared row and not a copy, or null, which callers test before they use it.
JSON Catalogue::row(const std::string& gameID) const {
  for (const auto& [name, game] : games_) {
    if (game["gameID"].str() == gameID) return game.json();
  }
  return nullptr;
}

// The catalogue owns the game: the pointer ends when `add` puts another in its place.
SlotGame* Catalogue::rules(const std::string& gameID) const {
  const auto found = rules_.find(gameID);
  return found == rules_.end() ? nullptr : found->second.get();
}

JSON Catalogue::configuration() const { return world().replies.document("web/prefab/getSystemBasic")["data"].json(); }

// ---- what clients get

JSON Catalogue::gameInfo(Call& call) {
  // An ordered sample replaces the whole answer, whatever the list says.
  if (!call.sample.empty()) return sample(call);
  const JSON slotGames(0), others(0);
  for (const auto& [name, game] : games_) {
    if (isSlotGame(game)) slotGames.Add(slotGameInfo(game.json()));
    else others.Add(JSON{{"gameID", game["gameID"]}, {"state", stateOf(game.json())}});
  }
  return success({{"slotGameList", slotGames}, {"otherGame", others}, {"gem", JSON(0)}});
}

JSON Catalogue::changeState(const JSON& order) {
  const JSON game = row(order["gameID"].str());
  if (!game) return envelope(1);
  // Set in the shared row, so clients that ask later get it from gameInfo, while the push tells
  // those that are connected now.
  game.Set("state", order["state"].i());
  pushToAll(Protocol::On::GAMESTATEUPDATE, {{"gameID", game["gameID"]}, {"state", stateOf(game)}});
  return success();
}

std::vector<JSON> Catalogue::openGamesFirst() const {
  std::vector<JSON> sorted;
  for (const auto& [name, game] : games_) sorted.push_back(game.json());
  // Stable, so both groups keep the order of the list: closed A, open B, open C become B, C, A.
  std::ranges::stable_partition(sorted, isOpen);
  return sorted;
}

JSON Catalogue::introductions(const std::string& language) const {
  const JSON all(0);
  for (const JSON& game : openGamesFirst()) {
    // The priority is the number of games told so far, so it counts from 0 and the open games get
    // the lowest.
    const JSON told{{"gameID", game["gameID"]}, {"priority", all.count()}};
    // The first name is the member that the client reads, the second the one in the list: "name"
    // comes from "names".
    const auto tell = [&](const char* key, const char* from) { told.Add(key, inLanguage(game[from], language).str()); };
    tell("name", "names");
    if (game.has("historyTitle")) told.Add("historyTitle", inLanguage(game["historyTitle"], language));
    if (!isSlotGame(game)) {
      for (const char* text : {"info", "rule", "gameCode", "id"}) tell(text, text);
    }
    all.Add(told);
  }
  return all;
}

JSON Catalogue::tabs() const {
  const JSON all(0);
  for (const std::string name : {"all", "slots", "tables", "arcade"}) {
    const JSON ids(0);
    for (const JSON& game : openGamesFirst()) {
      // A game whose tab is none of these names appears only under "all". The order of the IDs is
      // that of openGamesFirst.
      if (name == "all" || game["tab"].str() == name) ids.Add(game["gameID"]);
    }
    const std::string tab = "filter_" + name;
    all.Add(JSON{{"title_key", tab}, {"titleSpr_key", ""}, {"icon_key", tab}, {"priority", ids}});
  }
  return all;
}

}  // namespace practice
