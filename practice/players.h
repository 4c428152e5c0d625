// The players that the practice service knows, with their money and pictures. They outlive its restart.
//
// A player is a guest, an account with a password, or someone who came through the social login. Guests need no
// password: their code and their password are worked out anew from a key in the data folder whenever they are needed.
// Neither they nor the passwords of accounts are stored.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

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
  double gold = 50000;
  double chip = 10000;
  double gem = 5;

  bool isGuest() const { return !device.empty(); }
};

class Players {
public:
  explicit Players(const std::filesystem::path& folder);

  // The player in whom the field has that value; null when there is none, or when the value is empty.
  const Player* with(std::string Player::*field, const std::string& value) const;
  const Player* withGuestCode(const std::string& code) const;

  // Stores a new player under the next free gid. Missing names are made up.
  const Player& add(Player player);

  std::string guestCode(const Player& player) const;
  std::string guestPassword(const Player& player) const;
  bool passwordFits(const Player& player, const std::string& password) const;

  // The picture that was uploaded for a player; nothing if there is none. Both may come from a client.
  std::optional<std::string> picture(const std::string& gid) const;
  bool setPicture(const std::string& gid, const std::string& png);

  // A new token, with which the player may enter the game server; it replaces the one before.
  std::string admit(const Player& player);
  // Whose token that is; null for an unknown one.
  const Player* admitted(const std::string& token) const;

private:
  void store() const;
  std::filesystem::path pictureFile(const std::string& gid) const;

  std::filesystem::path file_;
  std::string key_;
  std::vector<Player> players_;
  std::unordered_map<std::string, std::string> tokens_;  // by gid
};

}  // namespace practice
