/*
 * Puts a card game's routes and rules into the common table session and passes its messages on.
 * Replies and pushes first update the tables and the player, and after that the hooks hand the
 * reader's result to the scene. `note` is the common step for records, whether they come by entry,
 * sync or push.
 */
#include "table_games/cards/card_session.h"

#include "engine/base/log.h"

namespace {

TableSession::Settings tableSettings(const CardSettings& game, int areas) {
  return {.entryGame = {game.routes.entryGame},
          .entryTable = {game.routes.entryTable},
          .exitTable = {game.routes.exitTable},
          .betTable = {game.routes.betTable},
          .syncRoundInfo = {game.routes.syncRoundInfo},
          .syncCD = 5,
          .forcesSyncs = true,
          .makeTable = [areas] { return std::make_unique<CardTableInfo>(areas); },
          .betRules = cardBetRules(areas),
          .lastBetKey = game.lastBetKey};
}

}  // namespace

CardSession::CardSession(const CardSettings& own, const CardReader& ownReader)
    : TableSession(tableSettings(own, ownReader.game.areas)), game(own), reader(ownReader) {}

// ---- requests

JSON CardSession::betBody(const Bet& bet) const {
  return {{"tableID", player.tableID}, {"betInfo", writeCardBet(bet, reader.game.areas)}};
}

bool CardSession::betFinish() {
  // The number is the one that `note` stored last, or -1 without a table.
  const JSON round{{"roundNO", cardTable() ? cardTable()->roundNO : -1}};
  return send({.route = game.routes.betFinish, .queues = false}, game.reportNamesRound ? round : nullptr);
}

// ---- replies

void CardSession::readGame(const JSON& reply) {
  player.initInfoData(reply["playerInfo"].json());
  tables.initTableData(player.level, reply["tableList"].json());
}

void CardSession::readEntry(const JSON& reply) {
  tables.update(player.tableID, reply);
  // The table's data lies partly in the reply itself and partly in its "status", so both are
  // applied.
  tables.update(player.tableID, reply["status"].json());
  note(reader.readEntry(reply, player.gid));
}

void CardSession::readSync(const JSON& reply) {
  tables.update(player.tableID, reply);
  note(reader.readSync(reply, player.gid));
}

Bet CardSession::readRunningBet(const JSON& reply) const {
  const std::optional<CardRecord> record = reader.readEntry(reply, player.gid);
  return record ? record->runningBet() : Bet{};
}

void CardSession::note(const std::optional<CardRecord>& record) {
  if (!record) return;
  if (cardTable()) cardTable()->roundNO = record->roundNO;
  // The money of a result takes its own path, apart from that of the other phases. Without a
  // record neither is touched.
  if (record->phase == CardRecord::Phase::Result) takeResultMoney(record->money);
  else player.initAssetData(record->money);
}

// ---- pushes

void CardSession::listenEvent() {
  On("BETINFO", [this](const JSON& push) { takeBets(push); });
  On("ROUNDINFO", [this](const JSON& push) { takeRound(push); });
  On("TABLESTATUS", [this](const JSON& push) { takeTableStatus(push); });
  On("LEAVETABLE", [this](const JSON&) { takeLeaveTable({}); });
  On("UPDATEPLAYERINFO", [this](const JSON& push) { takePlayerInfo(push); });
}

void CardSession::takeBets(const JSON& push) {
  if (tables.update(player.tableID, push)) onReceiveBetInfo(reader.readBets(push, player.gid));
}

void CardSession::takeRound(const JSON& push) {
  // A push that names no table is taken as meant for the player's own.
  const bool isOfAnotherTable = push["tableID"].exist() && push["tableID"].str() != player.tableID;
  if (!player.isAtTable() || isOfAnotherTable) return;
  const std::optional<CardRecord> record = reader.readRound(push, player.gid);
  if (!record) return logInfo("a round's record has no known state or no end");
  // Comes before the hook, because applying the record may send a finish report, which reads the
  // round number stored here.
  note(record);
  onReceiveRoundInfo(*record);
}
