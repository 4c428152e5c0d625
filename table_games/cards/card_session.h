// The session of a card game: six routes and five pushes. It hands on what its reader has made of them.
#pragma once

#include "table_games/cards/card_reader.h"
#include "table_games/cards/card_table_info.h"
#include "table_games/kit/table_session.h"

// All in which the two games differ, besides their readers and their looks.
struct CardSettings {
  struct Routes {
    const char *entryGame, *entryTable, *exitTable, *betTable, *betFinish, *syncRoundInfo;
  };
  Routes routes;
  const char* lastBetKey;               // in the settings store
  bool reportsAtBetting = false;        // each betting record brings a finish report, too
  bool reportNamesRound = false;
  bool loadingEndsAtGameEntry = false;  // else when the first view stands
  bool tieTakesSides = false;           // on a tie the stakes of both sides leave and come back; else they stay
  bool labelShowsAnyWin = false;        // else the label of the player's chips shows only a win above the stake
};

class CardSession : public TableSession {
public:
  const CardSettings game;
  const CardReader& reader;

  CardTableInfo* cardTable() const { return tables.getTableInfo<CardTableInfo>(player.tableID); }

  // Reports that the round has been shown to its end. Dropped while another request is on its way.
  bool betFinish();

  // At a table only, and after the models have taken their share.
  Hook<void(const CardRecord& record)> onReceiveRoundInfo;
  Hook<void(const CardTableBets& bets)> onReceiveBetInfo;

protected:
  CardSession(const CardSettings& own, const CardReader& ownReader);

private:
  void listenEvent() override;
  void takeRound(const JSON& push);
  void takeBets(const JSON& push);

  JSON exitBody() const override { return {{"tableID", player.tableID}}; }
  JSON betBody(const Bet& bet) const override;
  void readGame(const JSON& reply) override;
  void readEntry(const JSON& reply) override;
  void readSync(const JSON& reply) override;
  Bet readRunningBet(const JSON& reply) const override;
  void note(const std::optional<CardRecord>& record);
};
