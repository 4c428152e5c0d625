// A game of live tables. It makes its tables when it opens, and its routes read and change them.
//
//   class Dice : public LiveGame {
//     explicit Dice(World& world) : LiveGame(world, "sicbo", "8001") { serve("sicBo.tableHandler.bet", &Dice::bet); }
//     void addTables() override { addTable<DiceTable>(LiveTable::Setup{.id = "1", …}); }
//     void sentAway(Player& player, const JSON&) override { tell(player, "LEAVETABLE", …); }
//
// Give it one table that is full and one that asks for more than a new player has, where the game has such a rule.
// tests/table_games/coin_toss/ is a whole small game.
#pragma once

#include <deque>
#include <map>
#include <memory>

#include "practice/tables/hosted_game.h"
#include "practice/tables/live_table.h"

namespace practice {

class LiveGame : public HostedGame {
public:
  // A settled round in which a player had a bet.
  struct LastRound {
    std::string tableID;
    int roundNO = 0;
    std::int64_t time = 0;
    Stakes stakes;
    std::vector<double> wins;
    JSON outcome;  // see LiveTable::outcome
  };

  // ---- tables; `Table` is the game's own class
  const std::vector<std::unique_ptr<LiveTable>>& tables() const { return tables_; }
  template <class Table = LiveTable> Table* table(const std::string& id) const { return static_cast<Table*>(find(id)); }
  template <class Table = LiveTable> Table* tableOf(const Player& player) const {
    return static_cast<Table*>(find(player));
  }

  // Gives 0 or a code of the table; 101 for one that there isn't. Who sits there already keeps seat and bet.
  int sitDown(Player& player, const std::string& tableID);
  void standUp(Player& player);  // harmless for one who doesn't sit
  // Pushes to the visitors who sit at no table.
  void tellLobby(const std::string& name, const JSON& body) const;

  // ---- for "lastInfo": the player's last round, again and again until he reports it as shown
  std::optional<LastRound> lastRound(const Player& player) const;
  void reportShown(const Player& player) { lastRounds_.erase(player.gid); }

  // The answer 310 with the server's time if the call's "timestamp" is more than that many seconds off; else none.
  JSON clockRefusal(const Call& call, int tolerance) const;

  // "locate" of the lobby, or 2 with the table's id.
  void describePlace(const Player& player, const JSON& session) const override;
  // Wishes wait in line for the draws at a table where a real player sits.
  bool fixNext(const std::string& outcome) override;
  bool unseat(const JSON& order) override;

protected:
  LiveGame(World& world, std::string name, std::string id);

  // How a session record names the player's place.
  int lobbyLocate = 1;
  std::string placeKey = "tableID";
  std::string idKey = "gid";  // of a player

  virtual void addTables() = 0;
  // Makes a table as Table(game, arguments...).
  template <class Table, class... Arguments> Table& addTable(Arguments&&... arguments) {
    tables_.push_back(std::make_unique<Table>(*this, std::forward<Arguments>(arguments)...));
    return static_cast<Table&>(*tables_.back());
  }
  virtual bool knowsOutcome(const std::string& name) const = 0;
  // The order "unseat" has taken the player from his table: tells him.
  virtual void sentAway(Player& player, const JSON& order) = 0;

  void open() override;
  void leave(Player& player) override;

private:
  friend class LiveTable;
  LiveTable* find(const std::string& id) const;
  LiveTable* find(const Player& player) const;
  void tick();
  void tellNewVips();
  std::string takeWish();
  void noteStake(Player& player, std::int64_t stake);

  std::vector<std::unique_ptr<LiveTable>> tables_;
  std::map<std::string, LastRound> lastRounds_;  // by gid
  std::deque<std::string> wishes_;
  std::map<std::string, int> vips_;  // of the visitors, as they know them; by gid
};

}  // namespace practice
