/*
 * Plays the server's part for accounts in a practice world: binding a login, the second password,
 * protection by SMS and the agency code. The constructor ties requests to methods and adds the
 * sample players. A method runs its checks first and answers with the code of the first that
 * fails, so a refused request changes nothing. Logins are kept in the Player, the second
 * password's mark and the agency in this domain's own record, and phone and flags with Profiles.
 */
#include "practice/account/accounts.h"

#include "engine/text/signs.h"
#include "practice/account/phones.h"
#include "practice/player/profiles.h"
#include "practice/secrets.h"
#include "session/facade/user_data.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

// Names share numbers because a code has its meaning only within one request: 205 is a short
// password when binding, but a wrong one when changing the secret. So a switch can't list them
// all.
enum Refusal {
  NoSuchAgency = 201,
  NoPhone = 201,
  NoSuchPlayer = 202,
  EmptyName = 204,
  BadLength = 204,
  ShortPassword = 205,
  WrongPassword = 205,
  Taken = 206,
};

// The minimum holds for login passwords and secrets, the maximum for secrets alone. A secret of 6
// or 12 signs fits, one of 5 or 13 doesn't.
constexpr int shortestPassword = 6, longestSecret = 12;
constexpr const char* agencies[] = {"GOLD88", "RING2026"};

bool fitsAsSecret(const std::string& text) {
  return signsIn(text) >= shortestPassword && signsIn(text) <= longestSecret;
}

enum class Lock { None, Password, Sms };
struct SamplePlayer {
  const char *gid, *account, *tel;
  int vip = 0;
  Lock lock = Lock::None;
  const char* facebookID = "";
};
// The samples cover the odd cases: no phone, a login by facebookID alone, and phones shared by two
// players, so a number doesn't name one player.
constexpr SamplePlayer samplePlayers[] = {
    {"15001", "anna", "84_0912345678", 3, Lock::Password},
    {"15002", "boris", "66_0812340004", 4, Lock::Sms},
    {"15003", "chen", ""},
    {"15004", "", "66_0812340004", 0, Lock::None, "1000150040"},
    {"15005", "dara", "855_012555777"},
    {"15006", "dara2", "855_012555777"},
};

}  // namespace

Accounts::Accounts(World& world) : Domain(world, "accounts") {
  web("member/bindSign", &Accounts::bindSign);
  web("member/setSecretPassword", &Accounts::setSecret);
  web("member/updateSecretPassword", &Accounts::updateSecret);
  web("member/bindAgency", &Accounts::bindAgency);
  game(Protocol::Request::applySmsProtection, &Accounts::protectBySms);
  world.domain<Profiles>().addToOwnProfile([this](Player& player, const JSON& profile) {
    // The field is left out, not sent empty, for a player without an agency.
    if (record(player).has("agency")) profile.Set("upAgentCode", record(player)["agency"]);
  });
  addSamplePlayers();
}

void Accounts::addSamplePlayers() {
  // The first sample stands for all of them: if it is there, none is added, so a row added to the
  // table later doesn't reach a world that has them already.
  if (players().withGid(samplePlayers[0].gid)) return;
  static const std::string password = passwordMark("practice"), secret = passwordMark("second");
  const Profiles& profiles = world().domain<Profiles>();
  for (const SamplePlayer& sample : samplePlayers) {
    Player& player = players().add({.gid = sample.gid,
                                    .account = sample.account,
                                    .passwordMark = *sample.account ? password : "",
                                    .facebookID = sample.facebookID,
                                    .vip = sample.vip});
    profiles.setTel(player, sample.tel);
    // The SMS lock comes on top of a second password: player 15002 gets both, 15001 the password
    // alone.
    if (sample.lock != Lock::None) keepSecret(player, secret);
    if (sample.lock == Lock::Sms) profiles.setFlag(player, USERDATA::smsProtection, true);
  }
}

// ---- ways to log in

JSON Accounts::bindSign(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  Player& player = *call.player;
  const JSON::Value& sign = call.body["info"]["sign"];
  if (call.body["info"]["type"].str() == "FB") return bindSocial(player, sign["facebookID"].str());
  const std::string &account = sign["account"].str(), &password = sign["password"].str();
  if (account.empty()) return envelope(EmptyName);
  if (signsIn(password) < shortestPassword) return envelope(ShortPassword);
  const Player* owner = players().with(&Player::account, account);
  // The name may be the player's own, so binding it again with another password changes the
  // password.
  if (owner && owner != &player) return envelope(Taken);
  player.account = account;
  player.passwordMark = passwordMark(password);
  player.device.clear();  // no guest any more
  return success();
}

JSON Accounts::bindSocial(Player& player, const std::string& id) {
  if (id.empty()) return envelope(EmptyName);
  // Unlike an account name, an id that the player himself has bound already is refused too.
  if (players().with(&Player::facebookID, id)) return envelope(Taken);
  player.facebookID = id;
  return success();
}

// ---- the second lock

bool Accounts::secretFits(Player& player, const std::string& secret) const {
  if (world().domain<Profiles>().hasFlag(player, USERDATA::smsProtection)) {
    return world().domain<Phones>().codeFits(player, secret);
  }
  return passwordFits(secret, record(player)["secondMark"].str());
}

// Sets mark and flag together, as setSecret goes by the mark while the profile shows the flag.
// Callers pass the result of passwordMark, not the password itself, and put the returned JSON into
// their answer.
JSON Accounts::keepSecret(Player& player, const std::string& mark) const {
  record(player).Set("secondMark", mark);
  return world().domain<Profiles>().setFlag(player, USERDATA::secondPassword, true);
}

JSON Accounts::setSecret(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  const std::string& secret = call.body["password"].str();
  if (!fitsAsSecret(secret)) return envelope(BadLength);
  if (record(*call.player).has("secondMark")) return envelope(WrongPassword);  // a change needs the old one
  return success(keepSecret(*call.player, passwordMark(secret)));
}

JSON Accounts::updateSecret(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  const std::string &old = call.body["oldPassword"].str(), &secret = call.body["newPassword"].str();
  // The old secret is checked before the new one's length, so if both are bad the answer is 205,
  // not 204.
  if (!passwordFits(old, record(*call.player)["secondMark"].str())) return envelope(WrongPassword);
  if (!fitsAsSecret(secret)) return envelope(BadLength);
  return success(keepSecret(*call.player, passwordMark(secret)));
}

JSON Accounts::protectBySms(Call& call) {
  const Profiles& profiles = world().domain<Profiles>();
  // Without a phone number the player could get no code, and secretFits would accept nothing else
  // from him.
  if (profiles.telOf(*call.player).empty()) return envelope(NoPhone);
  return success(profiles.setFlag(*call.player, USERDATA::smsProtection, true));
}

// ---- the agency

JSON Accounts::bindAgency(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  const std::string& code = call.body["upAgentCode"].str();
  if (std::ranges::count(agencies, code) == 0) return envelope(NoSuchAgency);
  // A later valid code replaces the earlier one, and the profile hook set in the constructor shows
  // it from then on.
  record(*call.player).Set("agency", code);
  return success();
}

}  // namespace practice
