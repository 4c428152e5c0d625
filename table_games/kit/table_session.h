// The session of a live table: its models, and the requests that all such games make.
//
// One request is on its way at a time; the flag `state` says so. What the player asks meanwhile waits its turn: of each
// route the last wish counts, and all end when he sits down or stands up. A request that does not queue is dropped
// instead, and its function returns false. Each reply goes into the models first and to a hook afterwards. A code that
// the request's row does not let pass ends the session (`onShowErrorMsg`). The reply to what was asked at a table is
// dropped once the player has left that table.
//
// A game gives its `Settings`, subscribes its pushes in `listenEvent`, writes its bet, and overrides the bodies and
// readers that differ. Requests of its own go through `send`. tests/table_games/coin_toss/ is a whole small game.
#pragma once

#include "table_games/kit/bet_slip.h"
#include "table_games/kit/round_watch.h"
#include "table_games/kit/table_list.h"
#include "table_games/kit/table_player.h"
#include "table_games/kit/third_party_game.h"

class TableSession : public thirdPartyGame {
public:
  enum class State { Idle, Loading };
  enum Code {
    TableFull = 101,
    BelowEntryLimits = 304,
    ClockIsOff = 310,
    TooLate = 8403,
    RoundIsOver = -1,
    // A bet that waited for the line until its round was long over. The server may hold it; the next sync tells.
    InDoubt = pomeloBehaviour::lapsed,
  };
  enum class Entry { FromLobby, Again };  // again: the server says that the player still sits there

  // A request, and how it treats the flag.
  struct Row {
    std::string route;
    std::vector<int> passes;  // codes besides 0 that reach the caller
    bool waits = true;        // for the flag to be free
    bool queues = true;       // else it is dropped while the flag is set
    bool takes = true;        // sets it
    bool frees = true;        // its reply clears it
    bool passesAll = false;
    std::string asker;        // where several ask the same, each has a wish of its own
    // Who still waits for his turn after that second is answered with `TooLate`, and who waits for the line much longer
    // with `InDoubt`.
    std::int64_t latest = RoundWatch::never;
  };
  struct Settings {
    Row entryGame, entryTable, exitTable, betTable, syncRoundInfo;
    int syncCD = 1;             // a sync that is not forced needs more whole seconds than this since the last
    bool forcesSyncs = false;   // those of the watch, of a reconnect and of a returning focus
    std::string tableListKey = "tableList";
    TableList::Make makeTable;
    BetRules betRules;
    std::string lastBetKey;     // in the settings store; "{0}" stands for the player's id
  };

  State state = State::Idle;
  TablePlayer player;
  TableList tables;
  BetSlip slip;
  RoundWatch watch{clock};

  TableInfo* table() const { return tables.getTableInfo(player.tableID); }  // the player's; null in the lobby
  // False at a table that has no chips or limits for the player's level and VIP: that is watched.
  bool checkPlayerCanBet() const { return player.isAtTable() && !slip.limits().chips.empty(); }

  // ---- requests. Each tells whether it went out.
  bool send(const Row& row, const JSON& body, Completion next = {});
  bool entryGame();
  // From the lobby the entry rule comes first, even before the flag; a refusal goes to `onEntryTableCallback`.
  bool entryTable(Entry entry, const std::string& tableID);
  int checkEntryTableRule(const std::string& tableID) const;  // 0, 304 or 101
  bool exitTable();
  bool exitTableByHomeBTN();  // and then ends the session; this one does not queue
  // Sends what is placed on the slip; a refusal of the slip goes to `onBetRefused`. `now` ignores the flag.
  bool betTable(bool now = false);
  // Places the chips of a bet that still waits its turn again.
  void recallBet();
  // Betting has closed, or the gold has left the game: a bet that still waits its turn is answered with `TooLate`.
  void lapseBet();
  bool syncRoundInfo(bool syncNow);  // at a table only; `syncNow` ignores flag and throttle
  bool sync() { return syncRoundInfo(settings.forcesSyncs || isBetInDoubt_); }

  // ---- what the session record says of the player's place
  struct Place {
    enum { Lobby, Table, Unknown } kind = Unknown;
    std::string tableID;
  };
  virtual Place readPlace(const JSON& session) const;  // "locate" 1 is the lobby, 2 the table "tableID"

  // ---- what it tells. TableScene sets all of these but the last two, and has a function for each.
  Hook<void(const JSON& reply)> onEntryGameCallback;
  // Code 0 with the reply, or the entry rule's code with {"limitVIP", "limitGold"}.
  Hook<void(Entry entry, int code, const JSON& data)> onEntryTableCallback;
  Hook<void(const JSON& reply)> onExitTableCallback;
  Hook<void(const JSON& payload)> onReceiveLeaveTable;
  Hook<void(const TableInfo& table)> onReceiveTableStatus;
  Hook<void(int code, const JSON& reply)> onCheckNowStateCallBack;  // a sync's: 0 or 310
  Hook<void()> onResetIdleTime;
  // 0, or a code that passes: then the chips are off the slip. `RoundIsOver` stands for a 0 that comes after its round.
  Hook<void(int code, const JSON& reply)> onBetCallback;
  Hook<void(BetSlip::Verdict verdict)> onBetRefused;
  // The player's VIP level, and whether he may now bet at the table where he has only watched.
  Hook<void(bool mayBetNow)> onVipChanged;

  int betsTaken = 0;  // by the server, since the game was entered

  // The money after a round's payout. A reply to a bet that comes later tells of less, and is not believed.
  void takeResultMoney(const JSON& money);

protected:
  explicit TableSession(Settings settings);
  Settings settings;

  // ---- bodies
  virtual JSON entryBody(const std::string& tableID) const;  // {"tableID", "timestamp"}
  virtual JSON syncBody() const;                             // the same, for the player's table
  virtual JSON exitBody() const { return nullptr; }
  virtual JSON betBody(const Bet& bet) const = 0;

  // ---- readers
  virtual void readGame(const JSON& reply);  // the player from "player", and the table list
  // An entry's reply, when the player sits and his money is read. The slip gets the table's limits afterwards.
  virtual void readEntry(const JSON& reply) { tables.update(player.tableID, reply); }
  // The player's running bet in an entry's reply, which is loaded into the slip.
  virtual Bet readRunningBet(const JSON& /*reply*/) const { return {}; }
  virtual void readSync(const JSON& reply) { tables.update(player.tableID, reply); }  // with code 0
  virtual JSON readExitMoney(const JSON& reply) const { return reply["player"].json(); }

  static Place readPlaceWithId(const JSON& session);  // where "locate" 0 is the lobby too, and the table is "id"

  // ---- for `listenEvent`
  void takeTableStatus(const JSON& payload);  // of the table "tableID"; one that is unknown is not handed on
  void takeLeaveTable(const JSON& payload);   // the player is sent away; read like the reply to an exit
  void takePlayerInfo(const JSON& payload);   // his level and money
  // Not once home was pressed at the table: the answer to that exit ends the session.
  bool canBeSentAway() const { return !isGoingHome_ && player.isAtTable(); }

  void loadTable(const JSON& reply);  // money, limits and the running bet of an entry's reply
  void standUp(const JSON& reply);  // takes the money and the table list, if they are there

  // A reply may be late. What changes the player's money takes a number: a bet or its cancel as it is asked, a result
  // as it comes. A reply is news unless one with a later number has told of the money before. The answer to a sync is
  // dropped if a number has been taken since that was asked, and another sync follows.
  int takeNumber() { return ++taken_; }
  bool isNews(int number);

  std::int64_t lastSyncTime = 0;

private:
  struct Queued {
    Row row;
    JSON body = nullptr;
    Completion next;
  };

  bool admits(const Row& row) const;
  // The server may have freed the seat already. Nothing about the table overtakes that answer, and only it clears the
  // flag.
  bool isExitOpen() const { return state == State::Loading && open_.starts_with(settings.exitTable.route); }
  bool isOver(std::int64_t closing) const;
  void sendQueued();
  std::optional<Queued> takeWaitingBet();
  void answer(const Row& row, int code, const JSON& reply, const Completion& next);
  JSON entryLimits(const std::string& tableID) const;
  void sitDown(const std::string& tableID, const JSON& reply);
  void changePlace();
  void takeLimits();

  std::vector<Queued> queue_;
  std::string open_;  // the request that has set the flag, as text
  int visit_ = 0;  // counts sitting down and standing up, so that late replies are known
  int taken_ = 0, told_ = 0;  // the last number that was taken, and that up to which the money has been told
  bool isGoingHome_ = false, isBetInDoubt_ = false;
};
