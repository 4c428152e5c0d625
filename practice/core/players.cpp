/*
 * Keeps the players in memory and mirrors them as one JSON text in players.json. The constructor
 * loads that file, callers then change the Player objects in place, and store() writes them all
 * out as text again and compares it with stored_, so nobody has to report a change. Guest codes
 * and passwords are derived from key_, and tokens live in tokens_ alone, so none of these reach
 * the file.
 */
#include "practice/core/players.h"

#include <algorithm>

#include "engine/base/log.h"
#include "practice/files.h"
#include "practice/secrets.h"

namespace practice {
namespace {

// Everything that is stored of a player, by its name in the file.
constexpr std::pair<const char*, std::string Player::*> texts[] = {
    {"gid", &Player::gid},       {"account", &Player::account},       {"passwordMark", &Player::passwordMark},
    {"device", &Player::device}, {"facebookID", &Player::facebookID}, {"nickname", &Player::nickname}};
constexpr std::pair<const char*, int Player::*> levels[] = {{"level", &Player::level}, {"vip", &Player::vip}};
constexpr std::pair<const char*, double Money::*> money[] = {
    {"gold", &Money::gold}, {"chip", &Money::chip}, {"gem", &Money::gem}};

// Must mirror read(). A field in one of the tables above is served in both, but one outside them,
// such as "safe" or "place", needs a line in each.
JSON written(const Player& player) {
  JSON record;
  for (const auto& [name, field] : texts) record.Add(name, player.*field);
  for (const auto& [name, field] : levels) record.Add(name, player.*field);
  const JSON credit;
  for (const auto& [name, kind] : money) {
    record.Add(name, player.ledger.wallet.*kind);
    credit.Add(name, player.ledger.credit.*kind);
  }
  record.Add("credit", credit);
  record.Add("safe", player.ledger.safe);
  record.Add("held", player.ledger.held);
  record.Add("place", JSON{{"locate", player.ledger.place.locate}, {"id", player.ledger.place.id}});
  record.Add("records", player.records);
  return record;
}

Player read(const JSON& record) {
  Player player;
  for (const auto& [name, field] : texts) player.*field = record[name].str();
  for (const auto& [name, field] : levels) player.*field = record[name].i();
  for (const auto& [name, kind] : money) {
    player.ledger.wallet.*kind = record[name].d();
    player.ledger.credit.*kind = record["credit"][name].d();
  }
  player.ledger.safe = record["safe"].d();
  player.ledger.held = record["held"].d();
  player.ledger.place = {record["place"]["locate"].i(), record["place"]["id"].str()};
  // Anything but an object is passed over, and the player keeps the records he was made with.
  if (record["records"].isObject()) player.records = record["records"].json();
  return player;
}

}  // namespace

Players::Players(const std::filesystem::path& folder) : file_(folder / "players.json") {
  const std::filesystem::path keyFile = folder / "players.key";
  // The key is made once and then kept. With another key, the code and password of each guest
  // would change.
  if (!std::filesystem::exists(keyFile)) writeFile(keyFile, randomText());
  key_ = readFile(keyFile).value();
  for (const auto& [name, entry] : JSON::Parse(readFile(file_).value_or("[]"))) players_.push_back(read(entry.json()));
}

Players::~Players() {
  // An exception that left a destructor would end the whole process, so a failed last write is
  // only logged.
  try {
    store();
  } catch (const std::runtime_error& error) {
    logError("practice loses its players' last changes: ", error.what());
  }
}

// The first match in order of adding counts. Fields may well be empty, such as the device of
// somebody with an account, so an empty value must not find one.
Player* Players::with(std::string Player::*field, const std::string& value) {
  const auto found = std::ranges::find(players_, value, field);
  return value.empty() || found == players_.end() ? nullptr : &*found;
}

// The code can't be turned back into a gid, so it is worked out for one guest after another until
// one fits.
Player* Players::withGuestCode(const std::string& code) {
  const auto found = std::ranges::find_if(
      players_, [&](const Player& player) { return player.isGuest() && guestCode(player) == code; });
  return found == players_.end() ? nullptr : &*found;
}

Player& Players::add(Player player) {
  // Tries numbers from 10001 upwards: with 10001 and 10002 taken, the player gets 10003. The
  // account name is built from the gid, so this has to come first.
  for (int number = 10001; player.gid.empty(); ++number) {
    if (!withGid(std::to_string(number))) player.gid = std::to_string(number);
  }
  if (player.account.empty()) player.account = "player" + player.gid;
  if (player.nickname.empty()) player.nickname = player.account;
  // A deque leaves references to its elements valid when it grows at the end. In a vector, the
  // pointers handed out earlier could dangle here.
  players_.push_back(std::move(player));
  store();
  return players_.back();
}

std::string Players::guestCode(const Player& player) const { return derived(key_, "code " + player.gid); }

std::string Players::guestPassword(const Player& player) const {
  constexpr std::size_t length = 10;  // a player has to type it
  return derived(key_, "password " + player.gid).substr(0, length);
}

bool Players::passwordFits(const Player& player, const std::string& password) const {
  if (player.isGuest()) return password == guestPassword(player);
  return practice::passwordFits(password, player.passwordMark);
}

// There is one entry for each gid, so a second login overwrites the token of the first, which
// admitted() then no longer finds.
std::string Players::admit(const Player& player) { return tokens_[player.gid] = randomText(); }

Player* Players::admitted(const std::string& token) {
  const auto found = std::ranges::find(tokens_, token, [](const auto& entry) { return entry.second; });
  return found == tokens_.end() ? nullptr : with(&Player::gid, found->first);
}

std::filesystem::path Players::pictureFile(const std::string& gid) const {
  // The gid becomes part of a path, so only 1 to 19 digits pass. A name such as "../x" gives an
  // empty path, which setPicture refuses.
  const bool isNumber = !gid.empty() && gid.size() < 20 && gid.find_first_not_of("0123456789") == gid.npos;
  return isNumber ? file_.parent_path() / "avatars" / (gid + ".png") : "";
}

std::optional<std::string> Players::picture(const std::string& gid) const { return readFile(pictureFile(gid)); }

bool Players::setPicture(const std::string& gid, const std::string& png) {
  const std::filesystem::path file = pictureFile(gid);
  if (file.empty() || !png.starts_with("\x89PNG")) return false;
  std::filesystem::create_directories(file.parent_path());
  writeFile(file, png);
  return true;
}

void Players::storeNowAndThen() {
  if (std::chrono::steady_clock::now() - storedAt_ >= std::chrono::seconds(1)) store();
}

void Players::store() {
  JSON all(0);
  for (const Player& player : players_) all.Add(written(player));
  std::string text = all.ToString();
  // stored_ is empty after a start, so the first call writes if there are players; later ones
  // write only a changed text. If writing throws, stored_ and storedAt_ stay as they were, and the
  // next call tries again.
  if (!players_.empty() && text != stored_) writeFile(file_, text);
  stored_ = std::move(text);
  storedAt_ = std::chrono::steady_clock::now();
}

}  // namespace practice
