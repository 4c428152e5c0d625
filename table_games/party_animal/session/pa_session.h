// The session with the wheel's server. Rooms come before the tables, and a sync is another entry at the own table.
#pragma once

#include "table_games/kit/table_session.h"
#include "table_games/party_animal/session/area_grid.h"

class PartyAnimal : public TableSession {
public:
  using Take = std::function<void(const JSON& reply)>;
  struct roomInfo {
    Amount minBet = 0, maxBet = 0;
    int limitVIP = 0;
  };
  static constexpr int noRoom = -1;

  PartyAnimal();

  std::vector<roomInfo> roomIDs_list;
  int roomNO = noRoom;
  int tablesInRoom = 0;  // `tables` also keeps those of a larger room before

  // ---- rooms. Each tells whether it went out.
  bool getRoomRules(std::function<void()> next);
  bool entryRoom(int room, bool isKickedTable, Take next);
  bool exitRoom();

  // ---- at a table
  // What is placed leaves at once; what the server has taken leaves with its reply, unless a later bet was answered
  // before. It waits for the reply that is open: that to a bet, coming later, would bring the bets back.
  void cancelBetted(std::function<void()> cancelled);
  void changeSeat(int seatNO);
  void ShowOver();
  // The gold of the server's last word, less what is placed or on its way.
  double freeGold() const { return player.gold - static_cast<double>(slip.placedTotal() + slip.sentTotal()); }

  void getHistories(const std::string& asker, const std::string& tableID, Take next);
  void getPlayerTableHistory(Take next);

  // ---- pushes
  Hook<void(const JSON&)> onPartyState, onPlayersBetting, onReceiveUpdateSeat;
  Hook<void()> KickedTableAct;

  // Loads the table anew from an entry's reply that has come another way. A bet that is on its way stays so.
  void reload(const JSON& reply);
  // The server's record of the player's bets.
  void loadBets(const JSON::Value& grid);

protected:
  void listenEvent() override;
  JSON entryBody(const std::string& tableID) const override;
  JSON syncBody() const override { return entryBody(player.tableID); }
  JSON betBody(const Bet& bet) const override;
  void readEntry(const JSON& reply) override;
  Bet readRunningBet(const JSON& reply) const override;
  void readSync(const JSON& reply) override { reload(reply); }
};
