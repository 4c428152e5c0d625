/*
 * Builds the game records from three sources in a fixed order. The server's game information comes
 * first, the introductions fill in names and may add games, and the client's scene table comes
 * last because it only completes records that exist by then. The id decides which of the two
 * tables holds a record, and writers and lookups share that test.
 */
#include "models/tables/plugin_game.h"

#include "session/facade/qor.h"
#include "shell/root/global.h"

namespace {

constexpr int firstBarGame = 2000;

int numberOf(const std::string& gameID) { return JSON::Value(gameID).i(); }
// Whole-number division compares the thousands: 2999 gives 2 and is a bar game, 3000 gives 3 and
// isn't.
bool isBarGame(const std::string& gameID) { return numberOf(gameID) / 1000 == firstBarGame / 1000; }

// Serves const and changeable tables alike, since the pointer takes over the table's constness.
// Unlike operator[], it never adds a record.
template <class Table>
auto* recordIn(Table& table, const std::string& gameID) {
  const auto found = table.find(gameID);
  return found == table.end() ? nullptr : &found->second;
}

}  // namespace

// The cast is to a reference, so a session with another kind of service throws std::bad_cast
// instead of giving null.
PluginGame& pluginGame() { return dynamic_cast<PluginGame&>(*global().QOR->pluginGame); }

// ---- looking up

const PluginGame::InfoData* PluginGame::getGameData(const std::string& gameID) const {
  return isBarGame(gameID) ? getBarGameData(gameID) : getOtherGameData(gameID);
}

const PluginGame::InfoData* PluginGame::getOtherGameData(const std::string& gameID) const {
  return recordIn(pluginGame_data, gameID);
}

const PluginGame::InfoData* PluginGame::getBarGameData(const std::string& gameID) const {
  return recordIn(barGame_data, gameID);
}

PluginGame::InfoData* PluginGame::find(const std::string& gameID) {
  return recordIn(isBarGame(gameID) ? barGame_data : pluginGame_data, gameID);
}

// ---- from the server

void PluginGame::updateServerData(std::function<void()> next) {
  pluginGame_data.clear();
  barGame_data.clear();
  const JSON& games = qor.gameInfo_json;
  for (const auto& [name, game] : games["otherGame"]) InitPluginGameServerData(game["gameID"].str(), game.json());
  for (const auto& [name, game] : games["gem"]) InitBarGameServerData(game["gameID"].str(), game.json());
  InitGameIntroduce();
  InitSceneConfig(qor.lobbyConfig_json);
  next();
}

void PluginGame::InitPluginGameServerData(const std::string& gameID, const JSON& data) {
  if (!data) return;
  InfoData& game = pluginGame_data[gameID];
  game.gameID = gameID;
  game.state = data["state"].i();
  // Game 7012 gets type 7.
  game.type = numberOf(gameID) / 1000;
  // Without "opt" the connector fields stay empty, but the game is listed all the same.
  if (!data.has("opt")) return;
  game.connectorHost = data["opt"]["connectorHost"].str();
  game.connectorPort = data["opt"]["connectorPort"].str();
  game.connectorToken = data["opt"]["token"].str();
}

void PluginGame::InitBarGameServerData(const std::string& gameID, const JSON& data) {
  if (!data) return;
  InfoData& game = barGame_data[gameID];
  game.gameID = gameID;
  game.state = data["state"].i();
}

// ---- from the operator's introductions

void PluginGame::InitGameIntroduce() {
  for (const auto& [name, game] : qor.gameIntroduce_json) {
    // Lower ids are left out, or they would get a record in pluginGame_data below.
    if (game["gameID"].i() >= firstBarGame) InitGameIntroduceData(game["gameID"].str(), game.json());
  }
}

// A bar game has to be known to the server; any other is known from here on.
void PluginGame::InitGameIntroduceData(const std::string& gameID, const JSON& data) {
  // If the server has listed neither, 2005 is dropped here, while 7001 gets a new record whose
  // state and type are 0.
  InfoData* game = isBarGame(gameID) ? find(gameID) : &pluginGame_data[gameID];
  if (!game) return;
  game->gameID = gameID;
  game->name = data["name"].text();
  game->lobbyPriority = data["priority"].i();
  game->gameCode = data["gameCode"].str();
  game->gameCodeID = data["id"].str();
  game->info = data["info"].str();
  game->rule = data["rule"].str();
}

// ---- from the client's own table

void PluginGame::InitSceneConfig(const JSON& list) {
  for (const auto& [name, row] : list) InitLobbyData(row["gameID"].str(), row.json());
}

void PluginGame::InitLobbyData(const std::string& gameID, const JSON& data) {
  // A row for a game that neither earlier source named is ignored.
  InfoData* game = find(gameID);
  if (!game || !data) return;
  game->scene = data["scene"].str();
  game->lobbyBanner = data["lobbyBanner"].str();
  game->infoBanner = data["infoBanner"].str();
  game->direction = data["direction"].i();
  if (isBarGame(gameID)) game->banner = data["banner"].str();
  // The server doesn't list the games of outside providers.
  else if (gameID.starts_with('7') || gameID.starts_with('9')) game->state = game->scene.empty() ? 1 : 0;
}
