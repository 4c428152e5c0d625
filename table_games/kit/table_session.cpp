/*
 * Sends a live game's requests and brings the player, the tables and the bet slip up to date
 * before the scene's hooks run. The flags of a request's Row decide whether send lets it out,
 * queues it or refuses it, and an answer that frees the line starts what waits. Sitting down and
 * standing up both raise visit_, which cuts off answers to requests made at the former table. The
 * numbers taken_ and told_ put reports of money in order, so a late bet reply or sync can't
 * overwrite newer ones.
 */
#include "table_games/kit/table_session.h"

#include <algorithm>

#include "engine/text/format.h"
#include "models/bank/game_credit.h"

TableSession::TableSession(Settings own) : tables(own.makeTable), slip(own.betRules), settings(std::move(own)) {
  // Codes in `passes` reach the request's completion instead of the general error message, because
  // the caller has an answer of its own to them.
  settings.entryTable.passes.insert(settings.entryTable.passes.end(), {TableFull, BelowEntryLimits});
  settings.betTable.passes.insert(settings.betTable.passes.end(), {TooLate, InDoubt});
  settings.syncRoundInfo.passes.push_back(ClockIsOff);
  // A sync that can't go out now is refused rather than queued; the watch simply asks again.
  settings.syncRoundInfo.queues = false;
  watch.onOverdue = [this] { return sync(); };
}

bool TableSession::send(const Row& row, const JSON& body, Completion next) {
  if (!admits(row)) return false;
  // For a bet the asker is its round, so the same chips in the next round are not mistaken for a
  // second press.
  const std::string request = row.route + row.asker + body.ToString();
  if (row.waits && state == State::Loading) {
    if (request == open_) return true;  // pressed twice
    const auto isOlderWish = [&](const Queued& one) { return one.row.route == row.route && one.row.asker == row.asker; };
    // Only the newest wish of a route and asker waits. The completion of the one it replaces is
    // not called.
    std::erase_if(queue_, isOlderWish);
    queue_.push_back({row, body, std::move(next)});
    return true;
  }

  if (row.takes) {
    state = State::Loading;
    open_ = request;
  }
  // A bet sent during visit 3 and answered during visit 4 may still free the line, but its
  // completion is skipped. A request made in the lobby has no visit and is answered in any case.
  const auto visit = player.isAtTable() ? std::optional(visit_) : std::nullopt;
  const auto answered = [this, row, visit, next = std::move(next)](int code, const JSON& reply) {
    // While an exit is open only its own answer frees the line, so nothing queued goes out from a
    // table that he is leaving.
    if (row.frees && (!isExitOpen() || row.route == settings.exitTable.route)) state = State::Idle;
    if (!visit || *visit == visit_) answer(row, code, reply, next);
    sendQueued();
  };
  Request(row.route, body, RequestKind::Important, answered, [this, latest = row.latest] { return isOver(latest); });
  return true;
}

bool TableSession::admits(const Row& row) const {
  if (isClosed()) return false;
  return row.waits ? row.queues || state == State::Idle : !player.isAtTable() || !isExitOpen();
}

bool TableSession::isOver(std::int64_t closing) const {
  constexpr int patience = 10;  // seconds in which the server's own answer is the best one
  // With a closing of 100 it is over from 111 on, as 111 - 10 > 100. The patience is taken from
  // the clock because adding it to a closing of `never` would overflow.
  return clock.seconds() - patience > closing;
}

void TableSession::sendQueued() {
  if (GameCredit::isOut()) lapseBet();  // the safe has overtaken it
  while (state == State::Idle && !queue_.empty()) {
    // Copied and removed before it is used, since its completion may change the queue. One that is
    // too old gets TooLate and the loop goes on; one that takes the line ends the loop.
    const Queued next = queue_.front();
    queue_.erase(queue_.begin());
    if (clock.seconds() <= next.row.latest) send(next.row, next.body, next.next);
    else next.next(TooLate, nullptr);
  }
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
    // The key needs the player's gid, which readGame has just taken from the reply.
    slip.useStore(formatText(settings.lastBetKey, player.gid));
    onEntryGameCallback(reply);
  });
}

void TableSession::readGame(const JSON& reply) {
  // The player comes first, because the tables are read for his level.
  player.initInfoData(reply["player"].json());
  tables.initTableData(player.level, reply[settings.tableListKey].json());
}

TableSession::Place TableSession::readPlace(const JSON& session) const {
  const int locate = session["locate"].i();
  if (locate == 1) return {Place::Lobby};
  if (locate == 2 && session["tableID"].exist()) return {Place::Table, session["tableID"].str()};
  return {};
}

// Unlike readPlace it also takes a locate of 0 for the lobby, and it finds the table under "id".
TableSession::Place TableSession::readPlaceWithId(const JSON& session) {
  const int locate = session["locate"].i();
  if (locate == 0 || locate == 1) return {Place::Lobby};
  if (locate == 2 && session["id"].exist()) return {Place::Table, session["id"].str()};
  return {};
}

// ---- to a table

int TableSession::checkEntryTableRule(const std::string& tableID) const {
  // An unknown table counts as full. The limits are checked before the seats, so a player who is
  // too poor for a full table hears of the limits.
  const TableInfo* wanted = tables.getTableInfo(tableID);
  if (!wanted) return TableFull;
  const bool isPoor = player.gold < static_cast<double>(wanted->limitGold);
  if (player.vip < wanted->limitEntryVIP || isPoor) return BelowEntryLimits;
  return wanted->curPlayer < wanted->maxPlayer ? 0 : TableFull;
}

bool TableSession::entryTable(Entry entry, const std::string& tableID) {
  // Only a choice from the lobby is checked here. The refusal takes the same hook as the server's
  // answer, and it does so before this returns.
  if (const int refusal = entry == Entry::FromLobby ? checkEntryTableRule(tableID) : 0) {
    onEntryTableCallback(entry, refusal, entryLimits(tableID));
    return false;
  }
  return send(settings.entryTable, entryBody(tableID), [this, entry, tableID](int code, const JSON& reply) {
    if (code == 0) sitDown(tableID, reply);
    // The player is seated before the hook runs. On a refusal the table's limits replace the
    // reply, as TableLobby::alertRefusal reads them.
    onEntryTableCallback(entry, code, code == 0 ? reply : entryLimits(tableID));
  });
}

JSON TableSession::entryLimits(const std::string& tableID) const {
  const TableInfo* wanted = tables.getTableInfo(tableID);
  return {{"limitVIP", wanted ? wanted->limitEntryVIP : 0}, {"limitGold", wanted ? wanted->limitGold : 0}};
}

JSON TableSession::entryBody(const std::string& tableID) const {
  return {{"tableID", tableID}, {"timestamp", timestamp()}};
}

void TableSession::changePlace() {
  ++visit_;
  isBetInDoubt_ = false;
  // What still waits belongs to the former place and is dropped without an answer.
  queue_.clear();
  watch.stop();
}

void TableSession::sitDown(const std::string& tableID, const JSON& reply) {
  changePlace();
  player.tableID = tableID;
  slip.setLimits({});
  loadTable(reply);
}

void TableSession::loadTable(const JSON& reply) {
  player.initAssetData(reply["player"].json());
  readEntry(reply);
  takeLimits();
  slip.load(readRunningBet(reply));
}

void TableSession::takeLimits() {
  // A player who may only watch gets empty limits.
  const BetLimits* limits = table() ? table()->limitsFor(player.vip) : nullptr;
  slip.renewLimits(limits ? *limits : BetLimits{});
}

void TableSession::takePlayerInfo(const JSON& payload) {
  const int vip = player.vip;
  player.initInfoData(payload);
  if (player.vip == vip) return;
  // Asked before the limits are renewed. One who could bet already keeps the limits he has, and
  // the hook gets true only if a mere watcher may bet now.
  const bool hasOnlyWatched = player.isAtTable() && !checkPlayerCanBet();
  if (hasOnlyWatched) takeLimits();
  onVipChanged(hasOnlyWatched && checkPlayerCanBet());
}

// ---- away from it

bool TableSession::exitTable() {
  return send(settings.exitTable, exitBody(), [this](int, const JSON& reply) {
    standUp(reply);
    onExitTableCallback(reply);
  });
}

bool TableSession::exitTableByHomeBTN() {
  // A copy, so the ordinary exit keeps its queueing and its own codes.
  Row row = settings.exitTable;
  row.queues = false;
  row.passesAll = true;  // a refusal means that he has just been sent away
  const bool isSent = send(row, exitBody(), [this](int, const JSON& reply) {
    standUp(reply);
    state = State::Loading;  // for good: nothing follows the end of the session
    startDisconnectGame();
  });
  // A later press that is refused must not clear the flag, which keeps betTable from sending.
  isGoingHome_ = isGoingHome_ || isSent;
  return isSent;
}

void TableSession::takeLeaveTable(const JSON& payload) {
  if (!canBeSentAway()) return;
  standUp(payload);
  onReceiveLeaveTable(payload);
}

void TableSession::standUp(const JSON& reply) {
  changePlace();
  slip.setLimits({});
  player.tableID.clear();
  player.initAssetData(readExitMoney(reply));
  tables.initTableData(player.level, reply[settings.tableListKey].json());
}

// ---- at it

bool TableSession::betTable(bool now) {
  Row row = settings.betTable;
  row.waits = row.waits && !now;
  // Whatever may refuse is settled before slip.send(), since the completion below has to accept or
  // withdraw the bet given there.
  if (!admits(row) || !player.isAtTable() || isGoingHome_ || isOver(watch.closing)) return false;
  if (const BetSlip::Verdict verdict = slip.checkSend(GameCredit::isOut() ? 0 : player.gold); !verdict) {
    onBetRefused(verdict);
    return false;
  }
  onResetIdleTime();
  const Bet sent = slip.send();
  // Sending an empty bet takes no new number, so it doesn't make the answer to a running sync look
  // too old.
  const int round = slip.roundsOver(), number = BetSlip::sum(sent) > 0 ? takeNumber() : taken_;
  row.asker = std::to_string(round);  // the same bet as in the round before is another
  row.latest = watch.closing;
  return send(row, betBody(sent), [=, this](int code, const JSON& reply) {
    // The round may turn while the request is out. If it does, an accepted bet goes to acceptLate
    // and the hook hears RoundIsOver, while a refused one is not withdrawn from the new round's
    // slip.
    const bool isInTime = round == slip.roundsOver();
    if (code == 0) ++betsTaken;
    if (code == InDoubt) isBetInDoubt_ = true;
    if (code == 0) isInTime ? slip.accept(sent) : slip.acceptLate(sent);
    else if (isInTime) slip.withdraw(sent);
    if (code == 0 && isNews(number)) player.initAssetData(reply["player"].json());
    onBetCallback(isInTime || code != 0 ? code : RoundIsOver, reply);
  });
}

void TableSession::recallBet() {
  // Only a bet that still waits in the queue can be recalled; one that has been sent is left to
  // its answer.
  if (takeWaitingBet()) slip.recall();
}

void TableSession::lapseBet() {
  // Its completion runs with TooLate, so the slip withdraws the bet if its round still runs.
  if (const auto waiting = takeWaitingBet()) waiting->next(TooLate, nullptr);
}

std::optional<TableSession::Queued> TableSession::takeWaitingBet() {
  const auto found = std::ranges::find(queue_, settings.betTable.route, [](const Queued& one) { return one.row.route; });
  if (found == queue_.end()) return std::nullopt;
  const Queued waiting = *found;
  queue_.erase(found);
  return waiting;
}

void TableSession::takeResultMoney(const JSON& money) {
  player.initAssetData(money);
  // With a new number the result outranks the replies to earlier bets, whose gold no longer
  // counts, and a sync already under way has to be asked again.
  if (money["gold"].exist()) told_ = takeNumber();
}

bool TableSession::isNews(int number) {
  // If bet 6 has been answered before bet 5, then 5 < 6 and the older reply's money is ignored. An
  // equal number passes.
  if (number < told_) return false;
  told_ = number;
  return true;
}

bool TableSession::syncRoundInfo(bool syncNow) {
  Row row = settings.syncRoundInfo;
  // An immediate sync neither waits for the line nor takes it, and the pause between two syncs
  // doesn't hold it back.
  if (syncNow) row.waits = row.takes = false;
  const bool isTooSoon = !syncNow && timestamp() <= lastSyncTime + settings.syncCD;
  if (!admits(row) || !player.isAtTable() || isTooSoon) return false;
  lastSyncTime = timestamp();
  // One that has waited for the line itself may be refused for its age.
  const bool decides = isBetInDoubt_;
  return send(row, syncBody(), [this, decides, number = taken_](int code, const JSON& reply) {
    // Set before the check of age below, as the server's time counts even if the rest of the
    // answer is dropped.
    if (code == ClockIsOff && reply["timestamp"].exist()) {
      clock.setSeconds(reply["timestamp"].l());
      lastSyncTime = std::min(lastSyncTime, timestamp());  // a clock that ran ahead must not hold back the next sync
    }
    if (number != taken_) {  // too old: asks again until that goes out
      every(0, [this] { return isClosed() || !player.isAtTable() || sync(); });
      return;
    }
    if (code == 0) {
      lastSyncTime = timestamp();  // the sync after a reconnect is left out where it would ask the same again
      readSync(reply);
    }
    const bool isBetKnown = !reply["lastInfo"].empty() || BetSlip::sum(readRunningBet(reply)) > 0;
    // Lost is a bet that was in doubt when the sync was asked for and that the reply doesn't know.
    // It is told as TooLate, after the scene has taken in the sync.
    const bool isBetLost = isBetInDoubt_ && decides && !isBetKnown;
    if (decides || isBetKnown) isBetInDoubt_ = false;
    onCheckNowStateCallBack(code, reply);
    if (isBetLost) onBetCallback(TooLate, nullptr);
  });
}

JSON TableSession::syncBody() const { return {{"tableID", player.tableID}, {"timestamp", timestamp()}}; }

void TableSession::takeTableStatus(const JSON& payload) {
  // A push about a table that the list doesn't hold is ignored.
  if (const TableInfo* changed = tables.update(payload["tableID"].str(), payload)) onReceiveTableStatus(*changed);
}
