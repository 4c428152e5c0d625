/*
 * Registers the routes by which a player comes in, on the web and on the lobby's game server.
 * login chooses a way by the type in the request; each way finds the player, or for guests and
 * Facebook may add one, and hands it to welcome, which fills the reply from a sample. welcome also
 * issues a serverToken, and authenticate later exchanges it on the game server for the same
 * player.
 */
#include "practice/login/login.h"

#include "practice/secrets.h"

namespace practice {
namespace {

enum Refusal { AccountTaken = 201, NoSuchAccount = 202, BadAccountName = 204, WrongPassword = 210 };

// What a player hasn't got is null.
JSON::Value orNull(const std::string& text) { return text.empty() ? JSON::Value(nullptr) : JSON::Value(text); }

}  // namespace

Login::Login(World& world) : Domain(world, "login") {
  web("member/login", &Login::login);
  web("member/register", &Login::registerAccount);
  entrance("game", "connector.authHandler.auth", [this](Call& call) { return authenticate(call); });
  // Whole seconds: 12.7 is told as 12.
  game("lobby.centerHandler.active", [this](Call&) { return success({{"time", std::int64_t(now())}}); });
}

JSON Login::login(Call& call) {
  const JSON::Value& info = call.body["info"];
  const std::string& type = info["type"].str();
  // Every type other than these two is taken for an account.
  return type == "FREE" ? loginGuest(call, info) : type == "FB" ? loginFacebook(call, info) : loginAccount(call, info);
}

JSON Login::loginGuest(Call& call, const JSON::Value& info) {
  const std::string code = info["sign"]["freeCode"].str();
  const std::string device = info["deviceData"][0].str() + "/" + info["deviceData"][1].str();
  Player* player = code.empty() ? players().with(&Player::device, device) : players().withGuestCode(code);
  // An unknown guest code is refused, while an unknown device makes a new guest below.
  if (!player && !code.empty()) return envelope(NoSuchAccount);
  return welcome(call, player ? *player : players().add({.device = device}), "guest");
}

JSON Login::loginFacebook(Call& call, const JSON::Value& info) {
  const std::string id = info["sign"]["facebookID"].str();
  // A player without the network has an empty facebookID, so an empty one must not be looked up.
  if (id.empty()) return envelope(NoSuchAccount);
  Player* player = players().with(&Player::facebookID, id);
  return welcome(call, player ? *player : players().add({.facebookID = id}), "facebook");
}

JSON Login::loginAccount(Call& call, const JSON::Value& info) {
  Player* player = players().with(&Player::account, info["sign"]["account"].str());
  if (!player) return envelope(NoSuchAccount);
  if (!players().passwordFits(*player, info["sign"]["password"].str())) return envelope(WrongPassword);
  return welcome(call, *player, "account");
}

// The reply to a successful login. Its sample has the keys that belong to the kind of player.
JSON Login::welcome(Call& call, Player& player, const std::string& kind) {
  call.player = &player;  // for the domains that amend the reply
  const JSON reply = sample(call, kind);
  const JSON::Value& data = reply["data"];
  data["gid"] = player.gid;
  data["account"] = orNull(player.account);
  data["vendorToken"] = randomText();
  data["facebookID"] = orNull(player.facebookID);
  data["freeCode"] = players().guestCode(player);
  // A guest gets a password from players(); otherwise the client gets back the one it sent, as
  // registerAccount stores only a mark of it.
  data["password"] = player.isGuest() ? players().guestPassword(player) : call.body["info"]["sign"]["password"].str();
  data["connectorPort"] = world().gamePort;
  data["serverToken"] = players().admit(player);
  data["version"]["gameInfo"] = replyHash("prefab/getGameInfo", player);
  data["version"]["systemInfo"] = replyHash("prefab/getSystemBasic", player);
  data["version"]["verGmList"] = replyHash("member/getGmList", player);
  return reply;
}

// By which a client knows whether the document that it has stored is still the same; empty if there is none.
std::string Login::replyHash(const std::string& route, Player& player) {
  Call call{.road = "web", .route = route, .player = &player};
  // Asks for the document as a client on the web would, so the digest covers what the domains made
  // of it for this player.
  const JSON reply = world().answer(call);
  return reply ? digestOf(reply.ToString()) : "";
}

JSON Login::registerAccount(Call& call) {
  const JSON::Value& sign = call.body["info"]["sign"];
  const std::string& account = sign["account"].str();
  if (account.empty()) return envelope(BadAccountName);
  if (players().with(&Player::account, account)) return envelope(AccountTaken);
  // Registering doesn't log in: the client must still call member/login.
  players().add({.account = account, .passwordMark = passwordMark(sign["password"].str())});
  return success();
}

// Enters the game server with the token of the web login.
JSON Login::authenticate(Call& call) {
  Player* player = players().admitted(call.body["token"].str());
  if (!player) return envelope(1);
  // The game server's connection takes the player over from call after the answer and counts as
  // logged in from then on.
  call.player = player;
  return success();
}

}  // namespace practice
