// The part of the catalogue that moves the player's money into a game and back.
#include "engine/base/owned.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "models/tables/plugin_game.h"
#include "session/facade/qor.h"

namespace {

constexpr int unknownGame = -1, cannotBePlayed = 1;

// What the reply doesn't name stays as it was.
void takeMoney(const JSON& reply) {
  const auto take = [](const JSON::Value& told, double& kept) {
    if (told.exist()) kept = told.d();
  };
  User& player = user();
  const JSON::Value& credit = reply["game"];
  takeWallet(reply);
  take(credit["gold"], player.mac_gold);
  take(credit["chip"], player.mac_chip);
  take(credit["gem"], player.mac_gem);
}

JSON moneyInGame() {
  const User& player = user();
  return {{"gold", player.mac_gold}, {"chip", player.mac_chip}, {"gem", player.mac_gem}};
}

}  // namespace

// The money has moved whether or not the one who asked is still there, so it is the model that waits for each reply.

void PluginGame::entryTheme(const Tracked& owner, const std::string& gameID, Next next) {
  const InfoData* game = getGameData(gameID);
  if (!game) return next(unknownGame);
  if (game->state != 0) return next(game->state);
  if (game->scene.empty()) return next(cannotBePlayed);

  const JSON body{{"platform", "APP"}, {"gameID", gameID}, {"gid", user().gid}};
  const auto tell = owned(owner, std::move(next));
  qor.mayBeIn(gameID);
  const int asked = user().walletWrites;
  qor.http(*this, "game/entryGame", body, [this, gameID, tell, asked](int error, const JSON& reply) {
    if (error != 0) return tell(error);
    InfoData* entered = find(gameID);
    if (entered && reply["opt"]["token"].exist()) entered->connectorToken = reply["opt"]["token"].str();
    local_game_id = gameID;
    takeEntryMoney(gameID, reply, asked, [tell] { tell(0); });
  });
}

// Gold that has arrived meanwhile follows here, since `GameCredit` moves none before the game's scene is there.
void PluginGame::takeEntryMoney(const std::string& gameID, const JSON& reply, int asked, std::function<void()> next) {
  const bool isOld = user().walletWrites != asked;
  takeMoney(reply);
  if (!isOld) return next();
  readWallet(*this, [=, this] {
    const User& player = user();
    if (player.player_gold + player.player_chip <= 0) return next();
    const JSON body = buyBody(gameID, true, player.player_gold, player.player_chip);
    moveMoney(body, [=, this, asked = player.walletWrites](int error, const JSON& bought) {
      error == 0 ? takeEntryMoney(gameID, bought, asked, next) : next();
    });
  });
}

void PluginGame::buyGame(const Tracked& owner, bool isBuyIn, double gold, double chip, Next next) {
  const auto state = user().getUserState();
  const bool isInGame = state == User::USERSTATE::OTHER_LOBBY || state == User::USERSTATE::OTHER_PLAYING;
  const std::string gameID = user().getNowGameID();
  const InfoData* game = getGameData(gameID);
  constexpr int lastSlotID = 1999;
  if (!isInGame || !game || game->state != 0 || JSON::Value(gameID).i() <= lastSlotID) return next(cannotBePlayed);

  const JSON body = buyBody(gameID, isBuyIn, gold, chip);
  const auto tell = owned(owner, std::move(next));
  moveMoney(body, [this, tell, asked = user().walletWrites](int error, const JSON& reply) {
    if (error != 0) return tell(error);
    const bool isOld = user().walletWrites != asked;  // a push may have overtaken it
    takeMoney(reply);
    if (reply["game"].exist()) onUpdateGameAsset(reply["game"].json());
    isOld ? readWallet(*this, [tell] { tell(0); }) : tell(0);
  });
}

// An answer may leave out what the game holds now. Then what was asked for has moved; but with a bet down, only the
// game's own server knows. If that has told another amount meanwhile, a purchase is in it already.
void PluginGame::moveMoney(const JSON& body, Completion next) {
  qor.http(*this, "game/buyGame", body, [=, before = moneyInGame()](int error, const JSON& reply) {
    const bool isBetDown = user().getUserState() == User::USERSTATE::OTHER_PLAYING;
    if (error != 0 || reply["game"].exist() || isBetDown) return next(error, reply);
    const JSON game = moneyInGame();
    for (auto& [kind, amount] : game) {
      if (body["io"].str() == "0") amount = 0;
      else if (amount.d() == before[kind].d()) amount = amount.d() + body[kind].d();
    }
    next(0, {{"player", reply["player"]}, {"game", game}});
  });
}

JSON PluginGame::buyBody(const std::string& gameID, bool isBuyIn, double gold, double chip) const {
  const JSON body{{"io", isBuyIn ? "1" : "0"}, {"gid", user().gid}, {"gameID", gameID}};
  if (gold + chip > 0) {
    body.Add("gold", gold);
    body.Add("chip", chip);
  }
  return body;
}

void PluginGame::bringHome(const Tracked& owner, const std::string& gameID, std::function<void()> next) {
  local_game_id.clear();
  user().mac_gold = user().mac_chip = user().mac_gem = 0;
  const auto read = [this, tell = owned(owner, std::move(next))](int, const JSON&) { readWallet(*this, tell); };
  qor.http(*this, "game/buyGame", buyBody(gameID, false, 0, 0), read);
}

void PluginGame::allBuyGame(const Tracked& owner, bool isBuyIn, Next next) {
  buyGame(owner, isBuyIn, user().player_gold, user().player_chip, std::move(next));
}

void PluginGame::exitTheme(const Tracked& owner, Next next) {
  const auto done = [this, tell = owned(owner, std::move(next))](const JSON&) {
    user().mac_gold = user().mac_chip = user().mac_gem = 0;
    local_game_id.clear();
    tell(0);
  };
  user().GetProfile(*this, user().gid, "", done, false);
}
