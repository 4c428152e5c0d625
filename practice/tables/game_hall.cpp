/*
 * Brings players and their money into the hosted games and out again. Games register with host();
 * entryGame() then moves the wallet into the game's credit, notes the place in the ledger and
 * hands out a token. With that token the client comes to the game's server, where authenticate()
 * ties the connection to player and game. The place in the ledger is what later steps check, and
 * release() undoes it all.
 */
#include "practice/tables/game_hall.h"

#include <utility>

#include "practice/secrets.h"
#include "practice/tables/hosted_game.h"

namespace practice {
namespace {

constexpr const char* loopback = "127.0.0.1";
constexpr int refused = 1;

JSON bothPurses(const Player& player) {
  return {{"player", moneyOf(player.ledger.wallet)}, {"game", moneyOf(player.ledger.credit)}};
}

bool isIn(const Player& player, const std::string& gameID) {
  return player.ledger.place.locate != 0 && player.ledger.place.id == gameID;
}

}  // namespace

GameHall::GameHall(World& world) : Domain(world, "tables"), port_(openGameServer(road)) {
  web("game/entryGame", &GameHall::entryGame);
  web("game/buyGame", &GameHall::buyGame);
  web("game/getGameConnector", &GameHall::getGameConnector);
  amend("web/prefab/getGameInfo", [this](Call&, const JSON& data) { namePort(data); });

  entrance(road, "connector.authHandler.auth", [this](Call& call) { return authenticate(call); });
  route(road, "center.sessionHandler.get", &GameHall::getSession);
  route(road, "center.sessionHandler.ack", [this](Call&) { return success(time()); });
  route(road, "center.sessionHandler.del", &GameHall::endSession);

  order("next", [this](const JSON& wish) {
    HostedGame* game = hosted(wish["gameID"].str());
    // An unknown game gives no document, while a game that does not accept the wish gives a
    // refusal.
    return game ? envelope(game->fixNext(wish["outcome"].str()) ? 0 : refused) : nullptr;
  });
  order("unseat", [this](const JSON& wish) {
    HostedGame* game = hosted(wish["gameID"].str());
    return game ? envelope(game->unseat(wish) ? 0 : refused) : nullptr;
  });
}

void GameHall::host(HostedGame& game) {
  // Only the pointer is kept, so a game has to live as long as the hall may call it.
  if (!games_.emplace(game.gameID, &game).second) throw std::logic_error("two practice games are " + game.gameID);
}

HostedGame* GameHall::hosted(const std::string& gameID) const {
  const auto found = games_.find(gameID);
  return found == games_.end() ? nullptr : found->second;
}

// A token is not used up by authenticate(), and a player may hold several at once. They all end in
// release().
std::string GameHall::admit(const Player& player) { return tokens_.emplace(randomText(), player.gid).first->first; }

// Takes the player and his money out of whatever game holds them.
void GameHall::release(Player& player) {
  // The game is found through the place, so the place is cleared last.
  if (HostedGame* game = hosted(player.ledger.place.id)) game->dismiss(player);
  std::erase_if(tokens_, [&](const auto& token) { return token.second == player.gid; });
  player.ledger.moveOut();
  player.ledger.place = {};
}

// ---- on the web

JSON GameHall::entryGame(Call& call) {
  const std::string gameID = call.body["gameID"].str();
  if (!call.player || !hosted(gameID)) return envelope(refused);
  Player& player = *call.player;
  // Whoever enters a different game leaves the old one first. Entering the same one again keeps
  // seat and tokens, and brings in what the wallet holds by now.
  if (!isIn(player, gameID)) release(player);
  player.ledger.moveIn(player.ledger.wallet);
  player.ledger.place = {1, gameID};
  const JSON data = bothPurses(player);
  data.Add("opt", JSON{{"token", admit(player)}});
  return success(data);
}

JSON GameHall::buyGame(Call& call) {
  if (!call.player || !isIn(*call.player, call.body["gameID"].str())) return envelope(refused);
  Ledger& ledger = call.player->ledger;
  // A negative amount counts as 0, so that a buy-in cannot draw money out.
  const Money amounts{.gold = std::max(call.body["gold"].d(), 0.0), .chip = std::max(call.body["chip"].d(), 0.0)};
  const bool isBuyIn = call.body["io"].str() == "1";
  if (isBuyIn && !ledger.covers(amounts)) return envelope(refused);
  // Whatever "io" is other than "1" takes out the whole credit; the amounts are then ignored.
  isBuyIn ? ledger.moveIn(amounts) : ledger.moveOut();
  if (HostedGame* game = hosted(ledger.place.id)) game->creditChanged(*call.player);
  const JSON data = bothPurses(*call.player);
  // Flips with each call that succeeds, so every second answer comes without "game", and the
  // client has to cope with both forms.
  if (std::exchange(leavesOutCredit_, !leavesOutCredit_)) data.Remove("game");
  return success(data);
}

JSON GameHall::getGameConnector(Call& call) {
  const std::string gameID = call.body["gameID"].str();
  if (!call.player || !hosted(gameID) || !isIn(*call.player, gameID)) return envelope(refused);
  return success({{"connectorHost", loopback}, {"connectorPort", port_}, {"token", admit(*call.player)}});
}

void GameHall::namePort(const JSON& gameInfo) const {
  for (const auto& [name, game] : gameInfo["otherGame"]) {
    // The token is empty here because this answer admits nobody; entryGame() and
    // getGameConnector() give the real ones.
    game.json().Set("opt", JSON{{"connectorHost", loopback}, {"connectorPort", port_}, {"token", ""}});
  }
}

// ---- on the game's server

JSON GameHall::authenticate(Call& call) {
  const auto token = tokens_.find(call.body["token"].str());
  Player* player = token == tokens_.end() ? nullptr : players().withGid(token->second);
  HostedGame* game = hosted(call.body["gameID"].str());
  // A token alone is not enough: the player must still be in the very game that he names.
  if (!player || !game || !isIn(*player, game->gameID)) return envelope(refused);
  // getSession() and endSession() use these two without a test, so they have to be set before
  // either runs.
  call.player = player;
  call.gameID = game->gameID;
  game->welcome(*player);
  return success();
}

JSON GameHall::time() const { return {{"timestamp", static_cast<std::int64_t>(now())}}; }

JSON GameHall::getSession(Call& call) {
  const JSON session = time();
  // Adds what the game knows of the player's place to the same document that holds the time.
  hosted(call.gameID)->describePlace(*call.player, session);
  return success(session);
}

JSON GameHall::endSession(Call& call) {
  // The player may have entered another game over the web meanwhile. The end of the old session
  // must not take him out of the new one.
  if (isIn(*call.player, call.gameID)) release(*call.player);
  return success(time());
}

}  // namespace practice
