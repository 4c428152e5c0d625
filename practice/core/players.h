// The players that the practice service knows, with their money and pictures. They outlive its restart:
// whatever is changed in a Player is stored. A reference to one holds as long as the service.
//
// A player is a guest, an account with a password, or someone who came through the social login. Guests need no
// password: their code and their password are worked out anew from a key in the data folder whenever they are needed.
// Neither they nor the passwords of accounts are stored.
#pragma once

#include <chrono>
#include <deque>
#include <filesystem>
#include <optional>
#include <string>
#include <unordered_map>

#include "practice/core/ledger.h"
#include "session/json/json.h"

namespace practice {

struct Player {
  std::string gid;           // numeric text
  std::string account;
  std::string passwordMark;  // empty for a guest
  std::string device;        // a guest's device
  std::string facebookID;
  std::string nickname;
  int level = 1;
  int vip = 0;
  Ledger ledger;
  JSON records;  // what the domains keep, each under its name: see Domain::record

  bool isGuest() const { return !device.empty(); }
};

class Players {
public:
  explicit Players(const std::filesystem::path& folder);
  ~Players();

  std::deque<Player>& all() { return players_; }
  Player* withGid(const std::string& gid) { return with(&Player::gid, gid); }

  // The player in whom the field has that value; null when there is none, or when the value is empty.
  Player* with(std::string Player::*field, const std::string& value);
  Player* withGuestCode(const std::string& code);

  // Stores a new player, under the next free gid unless it has one. Missing names are made up.
  Player& add(Player player);

  std::string guestCode(const Player& player) const;
  std::string guestPassword(const Player& player) const;
  bool passwordFits(const Player& player, const std::string& password) const;

  // The picture that was uploaded for a player; nothing if there is none. Both may come from a client.
  std::optional<std::string> picture(const std::string& gid) const;
  bool setPicture(const std::string& gid, const std::string& png);

  // A new token, with which the player may enter the game server; it replaces the one before.
  std::string admit(const Player& player);
  // Whose token that is; null for an unknown one.
  Player* admitted(const std::string& token);

  // Writes what has changed to the disk, but not more often than once a second. The rest follows at the end.
  void storeNowAndThen();

private:
  void store();
  std::filesystem::path pictureFile(const std::string& gid) const;

  std::filesystem::path file_;
  std::string key_;
  std::deque<Player> players_;
  std::string stored_;  // the text of the file
  std::chrono::steady_clock::time_point storedAt_;
  std::unordered_map<std::string, std::string> tokens_;  // by gid
};

}  // namespace practice
