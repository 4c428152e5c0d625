// The fishing server: three rooms of twelve tables. The sea of a table lives only while a real player sits at it. All
// who are in a room hear of each seat that changes hands there.
//
//   {"do": "sea", "hold": true}        empties the seas and holds them: no fish comes, nobody else fires, and no hit
//                                      catches, unless it is ordered. Fish that a client has been told of swim on
//   {"do": "fish", "type": "F03", …}   sends a group at every table; see `Sea::send`
//   {"do": "wave"}                     sends the next wave
//   {"do": "dice", "pips": 3}          what the next die shows: its factor, or its number of blasts
//   {"do": "next", "gameID": "8004", "outcome": NAME}
//        "catch", "gem"                the next hit catches, without or with a gem
//        "other"                       a simulated player catches a fish in view
//   {"do": "unseat", "gameID": "8004"} gives all players' seats up, as after a long cut; they stay in their rooms
//
// Samples: "no_seat", "taken" and "ten_bets" of the table entry; "full", "seated", "vip" and "vip_kept" (VIP 2, without
// and with a kept seat) of the room entry; "skillItems" of "GetFishingInfo.json".
#pragma once

#include "practice/fishing/fishing_table.h"
#include "practice/tables/hosted_game.h"

namespace practice {

class FishingGame : public HostedGame {
public:
  explicit FishingGame(World& world);

  void describePlace(const Player& player, const JSON& session) const override;
  void creditChanged(Player& player) override;
  bool fixNext(const std::string& outcome) override;
  bool unseat(const JSON& order) override;

protected:
  void open() override;
  void leave(Player& player) override;

private:
  struct Spot {
    int room = 0;
    int tableNO = -1, seatNO = -1;  // -1 while not seated

    bool isSeated() const { return tableNO >= 0; }
  };

  JSON getRoomRules(Call& call);
  JSON entryGame(Call& call);
  JSON getGamePlayers(Call& call);
  JSON entryTable(Call& call);
  JSON exitTable(Call& call);
  JSON syncEvents(Call& call);
  JSON upgradeGun(Call& call);
  JSON holdSeas(const JSON& order);
  JSON sendFish(const JSON& order);

  const Spot* spotOf(const Player& player) const;
  FishingTable& tableAt(const Spot& spot);
  FishingSeat& seatAt(const Spot& spot) { return tableAt(spot).seats[static_cast<std::size_t>(spot.seatNO)]; }
  std::vector<FishingTable*> livingTables();
  JSON betSpacing(const Spot& spot);
  JSON nextLevelInfo(Player& player, const Spot& spot);
  JSON refusalOfKept(Player& player, const FishingSeat& seat, const std::string& password);
  std::optional<Spot> keptBy(const Player& player);
  void keep(const Player& player, const Spot& spot, const std::string& password);
  void giveUpKept(const Player& player);
  JSON tableState(int room) const;
  void sitDown(Player& player, const Spot& spot);
  void standUp(Player& player);
  void seatStranger(FishingTable& table, FishingSeat& seat);
  void tick();
  bool changeCompany(FishingTable& table);
  void tellRoom(int room) const;  // which of its seats are taken
  void tellTable(const FishingTable& table, const char* name, const JSON& body) const;
  void tellEvents(FishingTable& table) const { tellTable(table, "TABLE_EVENTS", {{"list", table.takeEvents()}}); }

  JSON chart_ = nullptr;
  std::vector<std::vector<FishingTable>> rooms_;
  std::map<std::string, Spot> spots_;  // of those who are in a room, by gid
  bool isHeld_ = false;
  int ticks_ = 0;
};

}  // namespace practice
