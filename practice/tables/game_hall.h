// The one server of all games that have a server of their own, and the money's way there and back.
//
//   web     game/entryGame, game/buyGame, game/getGameConnector
//   tables  connector.authHandler.auth, center.sessionHandler.get, .ack and .del
//
// The "gameID" of the authentication says which game a connection plays. A token holds until "del". Until then a login
// finds the player in the game, and seat and bet outlive the connection. The games are `HostedGame`s.
//
//   {"do": "next", "gameID": ID, "outcome": NAME}   fixes the next outcome at the player's table
//   {"do": "unseat", "gameID": ID}                  sends the player away from it
#pragma once

#include <map>

#include "practice/core/domain.h"

namespace practice {

class HostedGame;

class GameHall : public Domain {
public:
  static constexpr const char* road = "tables";

  explicit GameHall(World& world);

  void host(HostedGame& game);
  int port() const { return port_; }

private:
  HostedGame* hosted(const std::string& gameID) const;
  std::string admit(const Player& player);
  void release(Player& player);

  JSON entryGame(Call& call);
  JSON buyGame(Call& call);
  JSON getGameConnector(Call& call);
  void namePort(const JSON& gameInfo) const;

  JSON authenticate(Call& call);
  JSON getSession(Call& call);
  JSON endSession(Call& call);
  JSON time() const;

  int port_;
  bool leavesOutCredit_ = true;                // in the next answer to "buyGame"; every other one does
  std::map<std::string, HostedGame*> games_;   // by id
  std::map<std::string, std::string> tokens_;  // whose each is
};

}  // namespace practice
