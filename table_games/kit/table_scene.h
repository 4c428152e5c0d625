// The scene of a live table game: the roads into the game, to a table, away from it and out of the game.
//
//   <node name="8001" tag="SCENEROOT"><DiceScene lobbyBGM="lobby_tune" tableBGM="table_tune"/>
//     <node name="manager"><Sicbo/></node>
//     <node name="lobbyView" hidden="yes"> … <node name="lobbyManager"><TableLobby/> … </node></node>
//     <node name="tableView" hidden="yes"> … </node>
//
// It ties the session to the shell, shows one of the two views with its music, sets the player's position, and asks
// for a sync after a reconnect and when the focus returns. A game derives from it, says in `Ways` how its roads differ,
// and runs its table from `tableEntered` to `tableLeft`. While a bet is down it sets the position "playing" itself.
#pragma once

#include "table_games/kit/table_session.h"
#include "table_games/kit/third_party_game_scene_manager.h"

class TableLobby;

class TableScene : public thirdPartyGameSceneManager {
public:
  static void describe(ClassTable<TableScene>& table);

  // The player has chosen a table.
  void entryTable(const std::string& tableID);
  // The player wants back to the list of tables. False if he isn't at one.
  bool exitTable();
  // Writes the money of the session's player to the top bar, whatever the position.
  void showMoney();
  // The stake leaves the top bar. If the round's result was quicker than this reply, its win stays hidden.
  void showStakePaid(const JSON& betReply);

  void focusChanged(bool hasFocus) override;

protected:
  struct Ways {
    bool waitsAtEntry = true;             // a loading box is shown, and the request follows 0.3 s later
    bool alertsWhenSentAway = true;
    bool tableIsRoomType = true;          // its id chooses the format of money
    bool loadingEndsAtGameEntry = false;  // else when the first view stands
  };
  Ways ways;

  // ---- The steps that a game fills in.
  // Before the connection: for hooks of its own, and for the files that it needs.
  virtual void install() {}
  // The game entry waits for this.
  virtual bool isReadyForEntry() const { return true; }
  // The player sits, the slip has the limits and the running bet, the position is set and the table's view is shown.
  virtual void tableEntered(TableSession::Entry entry, const JSON& reply) = 0;
  // On every road from a table, also home: ends the round's show, auto-bet and the game's windows.
  virtual void tableLeft() = 0;
  virtual void synced(int code, const JSON& reply) = 0;

  // ---- The steps that a game may replace.
  // The session stands: enters the game, and then the lobby or the table that the record names.
  virtual void enterGame(const JSON& session);
  // A tap in the list; enters that table.
  virtual void tableTapped(const std::string& tableID) { entryTable(tableID); }
  // Position, list, view, music and money.
  virtual void showLobby();
  virtual void tableStatusChanged(const TableInfo& table);
  // His VIP level. At a table that he has only watched, he may bet from now on; the slip has the limits.
  virtual void vipChanged(bool mayBetNow);

  int returnUiOpenCount() const override { return 0; }
  void connectToServer(const std::string& host, int port, const std::string& token) override;
  void onLobbyClickBackEvent(const Leave& next) override;
  void onTableClickBackEvent(const Leave& next) override;
  void onTableClickHomeEvent(const Leave& next) override;

  // Takes the player to where the server holds him.
  void goTo(const TableSession::Place& place);

  Ref<TableSession> manager;
  Ref<TableLobby> lobbyManager;  // none in a game with pages of its own

private:
  void wire();
  void takeEntry(TableSession::Entry entry, int code, const JSON& data);
  void sendEntry(const std::string& tableID);
  void showEntryBox();
  void endEntry();
  void leaveTable();
  void showView(bool isTable);

  Ref<Node> lobbyView_, tableView_;
  SoundPtr lobbyBGM_, tableBGM_;
  bool isEntering_ = false;
  std::function<void()> entryLoadingAction_;  // closes the loading box
  Call returning_;
};
