#include "table_games/kit/table_session.h"

#include <algorithm>

#include "engine/text/format.h"

TableSession::TableSession(Settings own) : tables(own.makeTable), slip(own.betRules), settings(std::move(own)) {
  settings.syncRoundInfo.passes.push_back(ClockIsOff);
  watch.onOverdue = [this] { return sync(); };
}

bool TableSession::send(const Row& row, const JSON& body, Completion next) {
  if (!admits(row)) return false;
  if (row.takes) state = State::Loading;
  const auto visit = player.isAtTable() ? std::optional(visit_) : std::nullopt;
  Request(row.route, body, [this, row, visit, next = std::move(next)](int code, const JSON& reply) {
    if (row.frees) state = State::Idle;
    if (!visit || *visit == visit_) answer(row, code, reply, next);
    if (row.frees && state == State::Idle) becameIdle();
  });
  return true;
}

void TableSession::answer(const Row& row, int code, const JSON& reply, const Completion& next) {
  const bool passes = code == 0 || row.passesAll || std::ranges::count(row.passes, code) > 0;
  if (!passes) onShowErrorMsg("");
  else if (next) next(code, reply);
}

// ---- into the game

bool TableSession::entryGame() {
  return send(settings.entryGame, nullptr, [this](int, const JSON& reply) {
    readGame(reply);
    slip.useStore(formatText(settings.lastBetKey, player.gid));
    onEntryGameCallback(reply);
  });
}

void TableSession::readGame(const JSON& reply) {
  player.initInfoData(reply["player"].json());
  tables.initTableData(player.level, reply[settings.tableListKey].json());
}

TableSession::Place TableSession::readPlace(const JSON& session) const {
  const int locate = session["locate"].i();
  if (locate == 1) return {Place::Lobby};
  if (locate == 2 && session["tableID"].exist()) return {Place::Table, session["tableID"].str()};
  return {};
}

TableSession::Place TableSession::readPlaceWithId(const JSON& session) {
  const int locate = session["locate"].i();
  if (locate == 0 || locate == 1) return {Place::Lobby};
  if (locate == 2 && session["id"].exist()) return {Place::Table, session["id"].str()};
  return {};
}

// ---- to a table

int TableSession::checkEntryTableRule(const std::string& tableID) const {
  const TableInfo* wanted = tables.getTableInfo(tableID);
  if (!wanted) return TableFull;
  const bool isPoor = player.gold < static_cast<double>(wanted->limitGold);
  if (player.vip < wanted->limitEntryVIP || isPoor) return BelowEntryLimits;
  return wanted->curPlayer < wanted->maxPlayer ? 0 : TableFull;
}

bool TableSession::entryTable(Entry entry, const std::string& tableID) {
  if (const int refusal = entry == Entry::FromLobby ? checkEntryTableRule(tableID) : 0) {
    const TableInfo* wanted = tables.getTableInfo(tableID);
    const JSON limits{{"limitVIP", wanted ? wanted->limitEntryVIP : 0}, {"limitGold", wanted ? wanted->limitGold : 0}};
    onEntryTableCallback(entry, refusal, limits);
    return false;
  }
  return send(settings.entryTable, entryBody(tableID), [this, entry, tableID](int code, const JSON& reply) {
    if (code == 0) sitDown(tableID, reply);
    onEntryTableCallback(entry, code, reply);
  });
}

JSON TableSession::entryBody(const std::string& tableID) const {
  return {{"tableID", tableID}, {"timestamp", timestamp()}};
}

void TableSession::sitDown(const std::string& tableID, const JSON& reply) {
  ++visit_;
  watch.stop();
  player.tableID = tableID;
  slip.setLimits({});
  loadTable(reply);
}

void TableSession::loadTable(const JSON& reply) {
  player.initAssetData(reply["player"].json());
  readEntry(reply);
  const BetLimits* limits = table() ? table()->limitsFor(player.vip) : nullptr;
  slip.renewLimits(limits ? *limits : BetLimits{});
  slip.load(readRunningBet(reply));
}

// ---- away from it

bool TableSession::exitTable() {
  return send(settings.exitTable, exitBody(), [this](int, const JSON& reply) {
    standUp(reply);
    onExitTableCallback(reply);
  });
}

bool TableSession::exitTableByHomeBTN() {
  const bool isSent = send(settings.exitTable, exitBody(), [this](int, const JSON& reply) {
    standUp(reply);
    state = State::Loading;  // for good: nothing follows the end of the session
    startDisconnectGame();
  });
  isGoingHome_ = isGoingHome_ || isSent;
  return isSent;
}

void TableSession::takeLeaveTable(const JSON& payload) {
  if (isGoingHome_ || !player.isAtTable()) return;
  standUp(payload);
  onReceiveLeaveTable(payload);
}

void TableSession::standUp(const JSON& reply) {
  ++visit_;
  watch.stop();
  slip.setLimits({});
  player.tableID.clear();
  player.initAssetData(readExitMoney(reply));
  tables.initTableData(player.level, reply[settings.tableListKey].json());
}

// ---- at it

bool TableSession::betTable(bool now) {
  Row row = settings.betTable;
  row.waits = row.waits && !now;
  if (!admits(row) || !player.isAtTable() || isGoingHome_) return false;
  if (const BetSlip::Verdict verdict = slip.checkSend(player.gold); !verdict) {
    onBetRefused(verdict);
    return false;
  }
  onResetIdleTime();
  const Bet sent = slip.send();
  return send(row, betBody(sent), [this, sent](int code, const JSON& reply) {
    if (code == 0) slip.accept(sent);
    else slip.withdraw(sent);
    player.initAssetData(reply["player"].json());
    onBetCallback(code, reply);
  });
}

bool TableSession::syncRoundInfo(bool syncNow) {
  Row row = settings.syncRoundInfo;
  if (syncNow) row.waits = row.takes = false;
  const bool isTooSoon = !syncNow && timestamp() <= lastSyncTime + settings.syncCD;
  if (!admits(row) || !player.isAtTable() || isGoingHome_ || isTooSoon) return false;
  lastSyncTime = timestamp();
  return send(row, syncBody(), [this](int code, const JSON& reply) {
    if (code == 0) {
      readSync(reply);
    } else if (code == ClockIsOff && reply["timestamp"].exist()) {
      clock.setSeconds(reply["timestamp"].l());
      lastSyncTime = std::min(lastSyncTime, timestamp());  // a clock that ran ahead must not hold back the next sync
    }
    onCheckNowStateCallBack(code, reply);
  });
}

JSON TableSession::syncBody() const { return {{"tableID", player.tableID}, {"timestamp", timestamp()}}; }

void TableSession::takeTableStatus(const JSON& payload) {
  if (const TableInfo* changed = tables.update(payload["tableID"].str(), payload)) onReceiveTableStatus(*changed);
}
