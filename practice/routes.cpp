/*
 * Answers the routes that need a player or the clock, and finds the function for a route's name. A
 * web login finds or adds a player, fills in the sample reply and puts a token from `admit` into
 * it. The client brings that token to the game server, where authenticate turns it back into a
 * player and notes his gid in the call. enterLobby builds on that gid, so the three steps have to
 * come in this order. A refused login or registration returns a bare envelope with its code before
 * a player is added.
 */
#include "practice/routes.h"

#include <ctime>
#include <unordered_map>

#include "practice/secrets.h"
#include "practice/social.h"

namespace practice {
namespace {

// The codes of a refused login or registration.
enum Refusal { AccountTaken = 201, NoSuchAccount = 202, BadAccountName = 204, WrongPassword = 210 };

// By which a client knows whether the document that it has stored is still the same; empty if there is none.
std::string replyHash(const std::string& route, const Replies& replies) {
  // The digest covers the text that ToString makes, so a change in the way a document is written
  // also gives a new hash.
  const JSON reply = replies.document(route);
  return reply ? digestOf(reply.ToString()) : "";
}

// The reply to a successful login. Its sample has the keys that belong to the kind of player.
JSON welcome(Call& call, World& world, const Player& player, const std::string& kind) {
  const Players& players = world.players;
  // A sample named in the call goes before the one for the kind of player.
  const JSON reply = world.replies.document("web/member/login", call.sample.empty() ? kind : call.sample);
  // The const reference doesn't protect the reply: assignments through `data` change the document
  // that is returned.
  const JSON::Value& data = reply["data"];
  data["gid"] = player.gid;
  data["account"] = player.account;
  data["vendorToken"] = randomText();
  data["facebookID"] = player.facebookID;
  data["freeCode"] = players.guestCode(player);
  // Only a mark of an account's password is stored, which can't be turned back, so a player who is
  // no guest gets the password that he has just sent.
  data["password"] = player.isGuest() ? players.guestPassword(player) : call.body["info"]["sign"]["password"].str();
  data["connectorPort"] = world.gamePort;
  data["serverToken"] = world.players.admit(player);
  data["version"]["gameInfo"] = replyHash("web/prefab/getGameInfo", world.replies);
  data["version"]["systemInfo"] = replyHash("web/prefab/getSystemBasic", world.replies);
  data["version"]["verGmList"] = replyHash("web/member/getGmList", world.replies);
  return reply;
}

// With a code the player must exist: a wrong one is refused and doesn't make a new guest. Without
// a code the device decides, and an unknown device becomes a new guest. Device data "a" and "b"
// give the device "a/b".
JSON loginGuest(Call& call, World& world, const JSON::Value& info) {
  const std::string code = info["sign"]["freeCode"].str();
  const std::string device = info["deviceData"][0].str() + "/" + info["deviceData"][1].str();
  const Player* player = code.empty() ? world.players.with(&Player::device, device) : world.players.withGuestCode(code);
  if (!player && !code.empty()) return envelope(NoSuchAccount);
  return welcome(call, world, player ? *player : world.players.add({.device = device}), "guest");
}

JSON loginFacebook(Call& call, World& world, const JSON::Value& info) {
  const std::string id = info["sign"]["facebookID"].str();
  // Tested before the search, since players added by device or account are given no facebookID and
  // an empty one could match them.
  if (id.empty()) return envelope(NoSuchAccount);
  const Player* player = world.players.with(&Player::facebookID, id);
  return welcome(call, world, player ? *player : world.players.add({.facebookID = id}), "facebook");
}

JSON loginAccount(Call& call, World& world, const JSON::Value& info) {
  const Player* player = world.players.with(&Player::account, info["sign"]["account"].str());
  if (!player) return envelope(NoSuchAccount);
  if (!world.players.passwordFits(*player, info["sign"]["password"].str())) return envelope(WrongPassword);
  return welcome(call, world, *player, "account");
}

JSON login(Call& call, World& world) {
  const JSON::Value& info = call.body["info"];
  const std::string& type = info["type"].str();
  // Any type but "FREE" and "FB", also a missing one, counts as a login by account.
  return (type == "FREE" ? loginGuest : type == "FB" ? loginFacebook : loginAccount)(call, world, info);
}

// Only adds the player: the answer holds neither a token nor a gid, so the client still has to log
// in.
JSON registerAccount(Call& call, World& world) {
  const JSON::Value& sign = call.body["info"]["sign"];
  const std::string& account = sign["account"].str();
  if (account.empty()) return envelope(BadAccountName);
  if (world.players.with(&Player::account, account)) return envelope(AccountTaken);
  world.players.add({.account = account, .passwordMark = passwordMark(sign["password"].str())});
  return envelope(0);
}

// Enters the game server with the token of the web login.
JSON authenticate(Call& call, World& world) {
  const Player* player = world.players.admitted(call.body["token"].str());
  if (!player) return envelope(1);
  // A refused token returns above and leaves the gid of the call as it was.
  call.gid = player->gid;
  return envelope(0);
}

// Needs a gid that names a player, as authenticate has set it.
JSON enterLobby(Call& call, World& world) {
  const Player* player = world.players.with(&Player::gid, call.gid);
  const JSON reply = world.replies.document("game/lobby.centerHandler.entry", call.sample);
  reply["data"]["serverTime"] = std::time(nullptr);
  const JSON::Value& profile = reply["data"]["profile"];
  profile["gid"] = player->gid;
  profile["nickname"] = player->nickname;
  profile["level"] = player->level;
  profile["vip"] = player->vip;
  profile["gold"] = player->gold;
  profile["chip"] = player->chip;
  profile["gem"] = player->gem;
  std::string flags = profile["flags"].str();
  // Only the first flag depends on the player, the others stay as in the sample: with a picture
  // "0010" becomes "1010". Empty flags stay empty, as there is no first one to set.
  if (!flags.empty()) flags[0] = world.players.picture(player->gid) ? '1' : '0';
  profile["flags"] = flags;
  return reply;
}

JSON tellTime(Call&, World&) { return {{"error", 0}, {"data", JSON{{"time", std::time(nullptr)}}}}; }

}  // namespace

// The table is built at the first call and only read afterwards, so calls from several threads
// need no lock.
Route routeFor(const std::string& name) {
  static const std::unordered_map<std::string, Route> routes{
      {"web/member/login", login},
      {"web/member/register", registerAccount},
      {"web/social/login", social::signIn},
      {"web/social/share", social::list},
      {"web/social/events", social::list},
      {"game/connector.authHandler.auth", authenticate},
      {"game/lobby.centerHandler.entry", enterLobby},
      {"game/lobby.centerHandler.active", tellTime},
  };
  const auto found = routes.find(name);
  return found == routes.end() ? nullptr : found->second;
}

// Compares functions, so the route's name stands only in the table. An unknown name gives null,
// which is not authenticate.
bool logsIn(const std::string& name) { return routeFor(name) == authenticate; }

}  // namespace practice
