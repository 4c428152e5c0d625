/*
 * Answers the client's requests about profile, flags, archive, nickname and password, and carries
 * out the orders that set a player up or check his balances. The profile grows in layers: standing
 * gives money and level, profile adds what others may see, ownProfile adds the shares of other
 * domains. Level, VIP level, nickname and money live in the Player, while experience, bet points,
 * flags and texts live in the document that record(player) gives. A login through enterLobby sets
 * latest_, on which orders without a "gid" rely, and applies the changes that were queued before
 * it.
 */
#include "practice/player/profiles.h"

#include <utility>

#include "practice/secrets.h"
#include "practice/tables/crowd.h"
#include "session/facade/user_data.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

enum Refusal { NoSuchPlayer = 201, BadName = 201, RenamedBefore = 202, NameTaken = 206 };

// The price of this one level, not a running total: 20000 at level 0, 220000 at level 10.
double experienceToLeave(int level) { return 20000.0 * (level + 1); }

JSON placeOf(const Player& player) { return {{"locate", player.ledger.place.locate}, {"id", player.ledger.place.id}}; }

}  // namespace

JSON moneyOf(const Money& money) { return {{"gold", money.gold}, {"chip", money.chip}, {"gem", money.gem}}; }

Profiles::Profiles(World& world) : Domain(world, "player") {
  using namespace Protocol::Request;
  game(lobbyEntry, &Profiles::enterLobby);
  web("member/getProfile", &Profiles::lookUp);
  game(getOnlineState, &Profiles::onlineStates);
  web("member/updateAccountPassword", &Profiles::changePassword);
  game(updateNickname, &Profiles::rename);
  // Changes nothing itself: flagsOf works out the avatar's character from whether a picture is
  // there.
  game(updateAvatar, [this](Call& call) { return success({{"flags", flagsOf(*call.player)}}); });

  game(getArchive, [this](Call& call) {
    // A sample, when one is asked for, takes the place of the stored archive.
    return call.sample.empty() ? success({{"content", record(*call.player)["archive"].str()}}) : sample(call);
  });
  for (const auto& [name, key] : {std::pair{updateArchive, "archive"}, {updateIntroduction, "introduction"}}) {
    game(name, [this, key](Call& call) {
      record(*call.player).Set(key, call.body["content"].str());
      return success();
    });
  }
  for (const auto& [name, flag] : {std::pair{showLoginTime, USERDATA::hidesLoginTime},
                                   {showReplayNickname, USERDATA::replayNickname},
                                   {autoExchange, USERDATA::autoExchange}}) {
    game(name, [this, flag](Call& call) { return success(setFlag(*call.player, flag, call.body["flag"].i() == 1)); });
  }

  order("player", &Profiles::setPlayer);
  order("ledger", &Profiles::tellLedger);
}

// ---- for other domains

JSON Profiles::standing(Player& player) const {
  const JSON told = moneyOf(player.ledger.wallet), kept = record(player);
  told.Add("level", player.level);
  told.Add("levelEXP", kept["experience"].d());
  told.Add("nextLevelEXP", experienceToLeave(player.level));
  // One stored level serves for all three kinds.
  for (const char* kind : {"nowVIP", "betVIP", "payVIP"}) told.Add(kind, player.vip);
  told.Add("betVipPoint", kept["betPoints"].d());
  return told;
}

// Levels are paid for out of the experience, so what remains counts within the new level only. At
// level 1 with 39000, a bet of 5000 makes 44000; leaving costs 40000, so the player is at level 2
// with 4000. A large bet may pass several levels. The bet points are never spent.
void Profiles::countBet(Player& player, double bet) const {
  const JSON kept = record(player);
  double experience = kept["experience"].d() + bet;
  while (experience >= experienceToLeave(player.level)) experience -= experienceToLeave(player.level++);
  kept.Set("experience", experience);
  kept.Set("betPoints", kept["betPoints"].d() + bet);
}

void Profiles::raiseLevel(Player& player) const {
  ++player.level;
  record(player).Set("experience", 0);
}

std::string Profiles::flagsOf(Player& player) const {
  const JSON kept = record(player);
  // Nothing is stored until a flag is first set, so an empty text stands for fourteen flags that
  // are off.
  std::string flags = kept["flags"].str().empty() ? std::string(14, '0') : kept["flags"].str();
  if (players().picture(player.gid)) flags[USERDATA::ownAvatar] = '1';
  return flags;
}

JSON Profiles::setFlag(Player& player, std::size_t position, bool on) const {
  // Starts from flagsOf rather than from the record, so the character for an uploaded picture is
  // stored along with the change.
  USERDATA changed;
  changed.InitFlag(flagsOf(player));
  changed.InitFlag(position, on ? '1' : '0');
  record(player).Set("flags", changed.flags);
  return {{"flags", changed.flags}};
}

bool Profiles::hasFlag(Player& player, std::size_t position) const {
  // The search starts at the position, so it ends there only if that very character is '1'. A
  // position past the end finds nothing and counts as off, where an index would be undefined.
  return flagsOf(player).find('1', position) == position;
}

// ---- routes

JSON Profiles::profile(Player& player) const {
  const JSON told = standing(player), kept = record(player);
  told.Add("gid", player.gid);
  told.Add("state", 0);
  told.Add("nickname", player.nickname);
  told.Add("flags", flagsOf(player));
  told.Add("vip", player.vip);
  told.Add("totalPutPoint", kept["betPoints"].d());
  for (const char* text : {"introduction", "tel"}) told.Add(text, kept[text].str());
  for (const char* time : {"regTime", "lastLoginTime"}) told.Add(time, kept[time].l());
  return told;
}

JSON Profiles::ownProfile(Player& player) const {
  const JSON told = profile(player);
  for (const Share& share : shares_) share(player, told);
  return told;
}

// What the profile of a sample names counts in place of the player's own.
JSON Profiles::enterLobby(Call& call) {
  // Set first, so that from here on orders without a "gid" have a player to mean.
  Player& player = *(latest_ = call.player);
  // The queue is emptied before the changes run, so each is applied once, in the order of arrival,
  // and a later one wins. This must come before ownProfile, or the reply to this login would still
  // show the old values.
  for (const JSON& values : std::exchange(waitingChanges_, {})) change(player, values);
  const auto time = static_cast<std::int64_t>(now());
  if (!record(player).has("regTime")) record(player).Set("regTime", time);
  record(player).Set("lastLoginTime", time);

  const JSON reply = sample(call), told = ownProfile(player), data = reply["data"].json();
  told.Add("location", placeOf(player));
  for (const auto& [key, value] : data["profile"]) told.Set(key, value);
  data["profile"] = told;
  data["serverTime"] = time;
  return reply;
}

JSON Profiles::lookUp(Call& call) {
  if (!call.sample.empty()) return sample(call);
  // The nickname is looked at only when no "targetGID" was sent.
  Player* found = call.body.has("targetGID") ? players().withGid(call.body["targetGID"].str())
                                             : players().with(&Player::nickname, call.body["nickname"].str());
  // Without the first test, a failed search and a call without a player would both be null and
  // pass for the same person.
  if (found && found == call.player) {
    const JSON told = ownProfile(*found);
    for (const char* kind : {"gold", "chip", "gem"}) {
      if (told[kind].d() == 0) told.Remove(kind);  // a server may leave out what he has none of
    }
    return success(told);
  }
  const JSON told = found ? profile(*found)
                          : profileOfStranger(call.body["targetGID"].str(), call.body["nickname"].str());
  return told ? success(told) : envelope(NoSuchPlayer);
}

// Nobody but the player is online here.
JSON Profiles::onlineStates(Call& call) {
  const JSON list(0);
  for (const auto& [name, gid] : call.body["gids"]) {
    list.Add(JSON{{"gid", gid}, {"online", gid.str() == call.player->gid ? 1 : 0}});
  }
  return success({{"list", list}});
}

JSON Profiles::rename(Call& call) {
  Player& player = *call.player;
  const std::string flags = flagsOf(player), nickname = call.body["nickname"].str();
  // Asked first, so whoever has used up his one change hears that even for an empty or taken name.
  // Only a successful change uses it up.
  if (hasFlag(player, USERDATA::changedNickname)) {
    return envelope(RenamedBefore, {{"flags", flags}});
  }
  if (nickname.empty()) return envelope(BadName);
  // This finds the player himself too, so his present nickname counts as taken.
  if (players().with(&Player::nickname, nickname)) return envelope(NameTaken);
  player.nickname = nickname;
  const JSON data = setFlag(player, USERDATA::changedNickname, true);
  data.Add("nickname", nickname);
  return success(data);
}

JSON Profiles::changePassword(Call& call) {
  constexpr int tooShort = 204, wrongOldOne = 205, shortest = 6;
  Player* player = players().with(&Player::account, call.body["account"].str());
  // An unknown account gets the same answer as a wrong password, and the length of the new one is
  // judged only after the old one fits.
  if (!player || !players().passwordFits(*player, call.body["oldPassword"].str())) return envelope(wrongOldOne);
  if (call.body["newPassword"].str().size() < shortest) return envelope(tooShort);
  player->passwordMark = passwordMark(call.body["newPassword"].str());
  return success();
}

// ---- orders

Player* Profiles::meantBy(const JSON& order) const {
  // An unknown "gid" gives null and never falls back to the latest player; setPlayer and
  // tellLedger refuse it.
  return order.has("gid") ? players().withGid(order["gid"].str()) : latest_;
}

JSON Profiles::setPlayer(const JSON& order) {
  // Only an order without a "gid", before any login, has to wait. It is queued as a document of
  // its own, parsed anew from its text, so it does not depend on the caller's.
  if (Player* player = meantBy(order)) change(*player, order);
  else if (order.has("gid")) return envelope(NoSuchPlayer);
  else waitingChanges_.push_back(JSON::Parse(order.ToString()));
  return success();
}

void Profiles::change(Player& player, const JSON& values) const {
  Money& wallet = player.ledger.wallet;
  for (const auto& [key, value] : values) {
    // Below zero, experienceToLeave would be zero or negative, and countBet would give levels away
    // for nothing.
    if (key == "level") player.level = std::max(0, value.i());
    else if (key == "vip") player.vip = value.i();
    else if (key == "nickname") player.nickname = value.str();
    else if (key == "gold") wallet.gold = value.d();
    else if (key == "chip") wallet.chip = value.d();
    else if (key == "gem") wallet.gem = value.d();
    else if (key == "safe") player.ledger.safe = value.d();
    else if (key == "flags" || key == "tel") record(player).Set(key, value.str());
  }
}

JSON Profiles::tellLedger(const JSON& order) {
  const Player* player = meantBy(order);
  if (!player) return envelope(NoSuchPlayer);
  const Ledger& ledger = player->ledger;
  const Money &wallet = ledger.wallet, &credit = ledger.credit;
  // Money taken into a game moves between wallet and credit, so only the sum is compared: 300 in
  // the wallet and 200 in credit satisfy "gold": 500. The margin of 0.005 absorbs rounding of
  // doubles, and a refusal carries the actual sums.
  const JSON whole = moneyOf({wallet.gold + credit.gold, wallet.chip + credit.chip, wallet.gem + credit.gem});
  for (const char* kind : {"gold", "chip"}) {
    if (order.has(kind) && std::abs(order[kind].d() - whole[kind].d()) > 0.005) return envelope(1, whole);
  }
  return success({{"wallet", moneyOf(wallet)}, {"credit", moneyOf(credit)}, {"safe", ledger.safe},
                  {"held", ledger.held}, {"place", placeOf(*player)}});
}

}  // namespace practice
