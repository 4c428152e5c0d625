// The games that the service offers, as content/games.json lists them: the game information, the introductions and the
// lobby's tabs. It also holds the rules of each slot game that can be played.
//
//   {"do": "state", "gameID": ID, "state": 2}
//
// gives a game another state, and tells all who are there. 0 is open. It turns nobody away by itself.
#pragma once

#include <map>
#include <memory>

#include "practice/core/domain.h"
#include "practice/slots/slot_game.h"

namespace practice {

class Catalogue : public Domain {
public:
  // Each room has these machines, and a server for each of these ranges of them.
  static constexpr int machineCount = 23;
  struct Server {
    const char* id;
    int macFrom, macTo;
  };
  static constexpr Server servers[] = {{"slot-1", 0, 11}, {"slot-2", 12, machineCount - 1}};

  explicit Catalogue(World& world);

  // Makes a game's rules, as Game(world).
  template <class Game> void add() { add(std::make_unique<Game>(world())); }
  void add(std::unique_ptr<SlotGame> game);
  // Lists a game that the file doesn't have, or changes members of its row.
  void list(const JSON& changes);

  const JSON& games() const { return games_; }
  // No document for a game that isn't listed.
  JSON row(const std::string& gameID) const;
  // Null for a game that can't be played.
  SlotGame* rules(const std::string& gameID) const;
  // The system configuration that clients get.
  JSON configuration() const;

private:
  JSON gameInfo(Call& call);
  JSON changeState(const JSON& order);
  JSON introductions(const std::string& language) const;
  JSON tabs() const;
  std::vector<JSON> openGamesFirst() const;

  JSON games_;
  std::map<std::string, std::unique_ptr<SlotGame>> rules_;
};

// The slot games, one line each: games.cpp.
void addSlotGames(Catalogue& catalogue);

}  // namespace practice
