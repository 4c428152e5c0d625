// Party animal: three rooms of live tables.
//
//   {"do": "next", "gameID": "8003", "outcome": "plain 1 2"}   or double, betDouble, threeDragons, fourWinds, grandSlam
//   {"do": "unseat", "gameID": "8003"}                         "KICKED_TABLE"; with "sample": "leave", "LEAVETABLE"
#pragma once

#include "practice/party_animal/wheel_table.h"
#include "practice/tables/live_game.h"

namespace practice {

class WheelGame : public LiveGame {
public:
  explicit WheelGame(World& world);

  void describePlace(const Player& player, const JSON& session) const override;

private:
  void addTables() override;
  bool knowsOutcome(const std::string& name) const override { return WheelRound::isWish(name); }
  void sentAway(Player& player, const JSON& order) override;
  void leave(Player& player) override;

  JSON listRooms(Call& call);
  JSON enterRoom(Call& call);
  JSON enterTable(Call& call);
  JSON bet(Call& call);

  int roomOf(const Player& player) const;  // -1 outside all
  WheelTable* named(const Call& call) const;
  JSON tableList(int room) const;
  JSON lobby(const Player& player) const;
  void tellTables(int room) const;

  std::map<std::string, int> rooms_;  // by gid
};

}  // namespace practice
