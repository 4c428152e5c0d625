/*
 * Sets up the two card games for the wire: each constructor hands its routes and rules to
 * CardGame, and the overrides put a round into the shape that this game's client reads. CardTable
 * calls cardsRecord() for a round's outcome and describeRound() while it builds a round record.
 * Baccarat describes the round for one seat, dragon-tiger for the whole table, so its records come
 * out the same for each seat.
 */
#include "practice/cards/card_games.h"

namespace practice {

// ---- baccarat

BaccaratGame::BaccaratGame(World& world)
    : CardGame(world, "baccarat", "8000",
               {.entryGame = "baccarat.gameHandler.entry",
                .entryTable = "baccarat.tableHandler.entry",
                .exitTable = "baccarat.tableHandler.exit",
                .bet = "baccarat.tableHandler.bet",
                .finish = "baccarat.tableHandler.betFinish",
                .sync = "baccarat.tableHandler.syncRoundInfo",
                .idKey = "uid"},
               CardRules::baccarat()) {
  // The reply to leaving a table is changed here to carry the player's money, read from the ledger
  // when the amendment runs.
  amend(std::string("tables/") + wire.exitTable,
        [](Call& call, const JSON& data) { data.Set("player", moneyOf(call.player->ledger.credit)); });
}

JSON BaccaratGame::cardsRecord(const Coup& coup) const {
  return {{"player", coup.player}, {"banker", coup.banker}, {"winner", coup.winner}, {"pairs", coup.pairs}};
}

void BaccaratGame::describeRound(const CardTable& table, const Seat& seat, const JSON& opt) const {
  opt.Add("player", moneyOf(seat.player->ledger.credit));
  // coup() is just the last round dealt, so cards and wins are added only while the result is
  // shown. In other phases the record has the money alone.
  if (table.phase() != LiveTable::Phase::Result) return;
  const JSON wins;
  for (std::size_t area = 0; area < seat.wins.size(); ++area) wins.Add(CardField::keys[area], seat.wins[area]);
  opt.Add("poker", cardsRecord(table.coup()));
  opt.Add("win", wins);
  opt.Add("totalWin", seat.totalWin());
}

void BaccaratGame::describeLastRound(int roundNO, const JSON& cards, const JSON& lastInfo) const {
  lastInfo.Add("roundNO", roundNO);
  if (cards) lastInfo.Add("poker", cards);
}

// ---- dragon-tiger

DragonTigerGame::DragonTigerGame(World& world)
    : CardGame(world, "dragonTiger", "8002",
               {.entryGame = "dragonTiger.gameHandler.entryGame",
                .entryTable = "dragonTiger.tableHandler.entryTable",
                .exitTable = "dragonTiger.tableHandler.exitTable",
                .bet = "dragonTiger.tableHandler.bet",
                .finish = "dragonTiger.tableHandler.performanceFinish",
                .sync = "dragonTiger.tableHandler.syncRoundInfo",
                .idKey = "gid"},
               CardRules::dragonTiger()) {
  placeKey = "id";
}

JSON DragonTigerGame::cardsRecord(const Coup& coup) const {
  // Each side has one card in this game, so "plate" is a pair of cards: the player's first, then
  // the banker's.
  return {{"plate", std::vector{coup.player[0], coup.banker[0]}},
          {"player", coup.player},
          {"banker", coup.banker},
          {"winner", coup.winner}};
}

void DragonTigerGame::describeRound(const CardTable& table, const Seat&, const JSON& opt) const {
  const bool isResult = table.phase() == LiveTable::Phase::Result;
  const JSON everybody(0);
  for (const Seat& seat : table.seats()) {
    // A seat without a player has no ledger; its gold comes from the purse of the seat itself.
    const JSON one = seat.player ? moneyOf(seat.player->ledger.credit) : JSON{{"gold", seat.purse}};
    one.Add("gid", seat.gid);
    if (isResult) one.Add("win", seat.wins);
    if (isResult) one.Add("totalWin", seat.totalWin());
    everybody.Add(one);
  }
  opt.Add("players", everybody);
  if (isResult) opt.Add("plateInfo", cardsRecord(table.coup()));
}

void DragonTigerGame::describeLastRound(int roundNO, const JSON& cards, const JSON& lastInfo) const {
  // Without cards the round number still goes out, in a record of its own. Baccarat puts both
  // straight into lastInfo, this game nests them under "info".
  const JSON info = cards ? cards : JSON();
  info.Set("roundNO", roundNO);
  lastInfo.Add("info", info);
}

}  // namespace practice
