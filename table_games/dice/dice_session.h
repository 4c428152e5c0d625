// The session of a dice game. A game gives its names on the wire, reads its tables and writes its bet.
#pragma once

#include "table_games/kit/table_session.h"

// A table whose bet rule has chips and ranges in bands of levels, and within each band by VIP level.
struct DiceTableInfo : TableInfo {
  JSON betRuleJSON = nullptr;

protected:
  // Takes the rule and the chips of the player's band. Gives "rangeByVIP" of his band of ranges, if one admits him.
  JSON readRule(const JSON& rule, int level);
};

class DiceSession : public TableSession {
public:
  struct Wire {
    std::string server;                                        // what all routes begin with
    std::string entryGame, entryTable, exitTable, getHistory;  // and what these end with
    std::string tableStatusPush, leaveTablePush;
    std::string tableListKey;
    std::string tableBetKey;  // of everybody's bets, in a round record
    std::string lastBetKey;
  };
  const Wire wire;

  bool getHistory(std::function<void(const JSON& reply)> next);
  void performanceFinish();

  // The player's running bet in the reply to an entry or a sync.
  Bet readRunningBet(const JSON& reply) const override = 0;
  // The server has taken the bet, and the slip has it as accepted.
  virtual void readAcceptedBet(const JSON& /*reply*/) {}

  Hook<void(const JSON&)> onReceiveRoundInfo, onReceiveBetInfo;  // at a table only
  Hook<void(int count)> onPlayerCount;

protected:
  DiceSession(Wire names, TableList::Make makeTable, BetRules rules);

  Row tableRow(const std::string& method) const { return {wire.server + ".tableHandler." + method}; }
  virtual JSON historyBody() const { return nullptr; }
  void listenEvent() override;

private:
  void takePlayerCount(const JSON& payload);
};
