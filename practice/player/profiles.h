// The players as the client knows them: profile, flags, archive, level and experience.
//
//   {"do": "player", "level": 10, "vip": 3, "gold": 500}   also "chip", "gem", "safe", "nickname", "flags" and "tel"
//   {"do": "ledger"}                                       gives {"wallet", "credit", "safe", "held", "place"}
//   {"do": "ledger", "gold": 500, "chip": 20}              fails unless wallet and credit hold that much together
//
// Both mean the player of the "gid", or else whoever has logged in last. Before any login, the first waits for one.
#pragma once

#include <vector>

#include "practice/core/domain.h"

namespace practice {

// {"gold", "chip", "gem"}
JSON moneyOf(const Money& money);

class Profiles : public Domain {
public:
  explicit Profiles(World& world);

  // The wallet, and where the player stands in level and VIP level: "player" of the replies that move money.
  JSON standing(Player& player) const;
  // A bet gives experience and points towards the VIP levels.
  void countBet(Player& player, double bet) const;
  double betPointsOf(Player& player) const { return record(player)["betPoints"].d(); }
  void raiseLevel(Player& player) const;

  // Sets one character of the player's flags, and gives {"flags"} for the reply.
  JSON setFlag(Player& player, std::size_t position, bool on) const;
  bool hasFlag(Player& player, std::size_t position) const;
  std::string flagsOf(Player& player) const;
  void setFlags(Player& player, const std::string& flags) const { record(player).Set("flags", flags); }

  // The player whom an order is about; null if there is none.
  Player* meantBy(const JSON& order) const;

  // The bound phone, "COUNTRY_NUMBER"; empty when there is none.
  std::string telOf(Player& player) const { return record(player)["tel"].str(); }
  void setTel(Player& player, const std::string& tel) const { record(player).Set("tel", tel); }

  // Another domain's share of the profile that only its player gets: at the login, and when he looks himself up.
  using Share = std::function<void(Player& player, const JSON& profile)>;
  void addToOwnProfile(Share share) { shares_.push_back(std::move(share)); }

private:
  JSON profile(Player& player) const;
  JSON ownProfile(Player& player) const;
  void change(Player& player, const JSON& values) const;

  JSON enterLobby(Call& call);
  JSON lookUp(Call& call);
  JSON rename(Call& call);
  JSON changePassword(Call& call);
  JSON onlineStates(Call& call);
  JSON setPlayer(const JSON& order);
  JSON tellLedger(const JSON& order);

  Player* latest_ = nullptr;
  std::vector<JSON> waitingChanges_;
  std::vector<Share> shares_;
};

}  // namespace practice
