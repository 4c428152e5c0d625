/*
 * Adapts the shared card session to baccarat: the server routes and settings, the reading of its
 * messages and the counting of points. Baccarat passes the settings and the reader to CardSession,
 * and both round results and last rounds get their cards through readPoker.
 */
#include "table_games/baccarat/baccarat.h"

namespace {

constexpr CardSettings baccaratSettings{
    .routes = {.entryGame = "baccarat.gameHandler.entry",
               .entryTable = "baccarat.tableHandler.entry",
               .exitTable = "baccarat.tableHandler.exit",
               .betTable = "baccarat.tableHandler.bet",
               .betFinish = "baccarat.tableHandler.betFinish",
               .syncRoundInfo = "baccarat.tableHandler.syncRoundInfo"},
    .lastBetKey = "BACCARAT_BETINFO",
    .reportsAtBetting = true,
    .loadingEndsAtGameEntry = true};

// Lives as long as the program and its methods are const, so sessions can share it.
const BaccaratReader baccaratReader;

}  // namespace

Baccarat::Baccarat() : CardSession(baccaratSettings, baccaratReader) {}

// A "locate" of 1 means the lobby; other values are read as a seat at the table "tableID".
TableSession::Place Baccarat::readPlace(const JSON& session) const {
  if (session["locate"].i() == 1) return {Place::Lobby};
  return {Place::Table, session["tableID"].str()};
}

// A king, a 7 and an 8 give 0 + 7 + 8 = 15, so 5 points. No cards give 0.
int BaccaratReader::points(std::span<const int> cards) const {
  int sum = 0;
  for (const int card : cards) sum += rankOf(card) < 10 ? rankOf(card) : 0;
  return sum % 10;
}

void BaccaratReader::readOpt(const JSON& opt, const std::string&, CardRecord& into) const {
  into.deal = readPoker(opt["poker"].json());
  into.money = opt["player"].json();
  into.totalWin = opt["totalWin"].d();
  // The order of CardAreas::keys fixes which index of wins belongs to which area.
  for (std::size_t area = 0; area < into.wins.size(); ++area) into.wins[area] = opt["win"][CardAreas::keys[area]].d();
}

void BaccaratReader::readLastRound(const JSON& lastInfo, CardLastInfo& into) const {
  into.roundNO = lastInfo["roundNO"].i();
  into.deal = readPoker(lastInfo["poker"].json());
}

std::optional<CardDeal> BaccaratReader::readPoker(const JSON& poker) const {
  return readDeal(poker["player"].json(), poker["banker"].json(), poker);
}
