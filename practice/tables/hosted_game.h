// A game on the server of the `GameHall`: the base of the live tables (live_game.h) and of fishing.
//
//   class Fishing : public HostedGame {
//     explicit Fishing(World& world) : HostedGame(world, "fishing", "8004") {
//       serve("fishing.roomHandler.getRoomRules", &Fishing::getRoomRules);
//
// It is a domain like any other, named in practice/domains.cpp after the hall. Its samples lie in "replies/tables/".
// The money that it plays with is `player.ledger.credit`; the hall moves it in and out.
#pragma once

#include <vector>

#include "practice/core/domain.h"
#include "practice/player/profiles.h"

namespace practice {

// {"gid", "nickname", "vip", "level"} and the money in the game. The money alone is `moneyOf`.
JSON playerRecord(const Player& player);
// What a bet has changed: {"gold"}.
JSON goldOf(const Player& player);

class HostedGame : public Domain {
public:
  const std::string gameID;

  // A route of this game. Who has not entered it, or has left, is answered with code 1.
  void serve(const std::string& name, Route answer);
  template <class Game> void serve(const std::string& name, JSON (Game::*answer)(Call&)) {
    serve(name, std::bind_front(answer, static_cast<Game*>(this)));
  }
  // Pushes to a player's connection with this game.
  void tell(const Player& player, const std::string& name, const JSON& body) const;
  // Those who have authenticated and not left, whether they are connected or not.
  const std::vector<Player*>& visitors() const { return visitors_; }
  std::int64_t timestamp() const { return static_cast<std::int64_t>(now()); }

  // ---- asked by the hall
  void welcome(Player& player);
  void dismiss(Player& player);
  // Adds the player's place to the session record, in the game's own keys.
  virtual void describePlace(const Player& player, const JSON& session) const = 0;
  // Money has been moved into the game or out of it, as after a purchase.
  virtual void creditChanged(Player& /*player*/) {}
  // The orders "next" and "unseat"; false if they can't be carried out.
  virtual bool fixNext(const std::string& /*outcome*/) { return false; }
  virtual bool unseat(const JSON& /*order*/) { return false; }

protected:
  HostedGame(World& world, std::string name, std::string id);

  // Before the first visitor is let in. Until then the game has nothing running, and costs nothing.
  virtual void open() {}
  // The player leaves the game: gives up his seat, and puts what is still his back into the credit.
  virtual void leave(Player& player) = 0;

private:
  std::vector<Player*> visitors_;
  bool isOpen_ = false;
};

}  // namespace practice
