/*
 * Turns the server's JSON into checked records. readEntry and readSync differ only in their key
 * and share readReply, which has readRound read the round and then adds the "lastInfo". The keys
 * that differ between games are left to the virtual readOpt and readLastRound. Seconds and amounts
 * are clamped, while states, winners and cards must be exact, since they become cases or indexes.
 */
#include "table_games/cards/card_reader.h"

#include <algorithm>

namespace {

// A whole number from 0 to `highest`, written as one.
std::optional<int> numberUpTo(const JSON::Value& value, int highest) {
  const int number = value.i();
  // Writing the number back and comparing refuses what a conversion might let through, such as
  // "02" or 2.5.
  if (number < 0 || number > highest || value.str() != std::to_string(number)) return std::nullopt;
  return number;
}

// No sum of such seconds overflows.
std::int64_t secondsOf(const JSON::Value& value) { return std::clamp<std::int64_t>(value.l(), 0, 1'000'000'000'000); }
Amount amountOf(const JSON::Value& value) { return std::clamp<Amount>(value.l(), 0, 1'000'000'000'000); }

CardResult readResult(const JSON& result) {
  // Two bits: 1 is the banker's pair, 2 the player's, 3 both. A number outside 0 to 3 counts as no
  // pair.
  const int pairs = numberUpTo(result["pairs"], 3).value_or(0);
  // Player is the highest number that a winner can have. Anything else becomes unknown, so the
  // round still keeps its place in the history.
  return {.winner = numberUpTo(result["winner"], CardAreas::Player).value_or(CardResult::unknown),
          .bankerPair = (pairs & 1) != 0,
          .playerPair = (pairs & 2) != 0};
}

}  // namespace

std::optional<CardRecord> CardReader::readRound(const JSON& round, const std::string& gid) const {
  const std::optional<int> state = numberUpTo(round["state"], 2);
  // A negative end is clamped to 0 and so refused here too. The limit of 2 on the state keeps the
  // cast below within the three phases.
  if (!state || secondsOf(round["expire"]) == 0) return std::nullopt;
  CardRecord record{.phase = static_cast<CardRecord::Phase>(*state),
                    .roundNO = round["roundNO"].i(),
                    .timestamp = secondsOf(round["timestamp"]),
                    .expire = secondsOf(round["expire"]),
                    .stateTotalTime = round["stateTotalTime"].i(),
                    .remaining = round["remaining"].i()};

  // An entry has at its top what the others have in "opt".
  const JSON& shoe = round["opt"]["history"].exist() ? round["opt"].json() : round;
  record.history = readHistory(shoe["history"].json());
  // Zero or less keeps the record's own default of 25.
  if (shoe["roundMaxCount"].i() > 0) record.roundMaxCount = shoe["roundMaxCount"].i();
  readOpt(round["opt"].json(), gid, record);
  // readOpt goes first; the round's "player" only fills in when it has left no money.
  if (!record.money) record.money = round["player"].json();
  return record;
}

std::optional<CardRecord> CardReader::readEntry(const JSON& reply, const std::string& gid) const {
  return readReply(reply, "status", gid);
}

std::optional<CardRecord> CardReader::readSync(const JSON& reply, const std::string& gid) const {
  return readReply(reply, "roundInfo", gid);
}

std::optional<CardRecord> CardReader::readReply(const JSON& reply, const char* key, const std::string& gid) const {
  std::optional<CardRecord> record = readRound(reply[key].json(), gid);
  const JSON& lastInfo = reply["lastInfo"].json();
  if (!record || !lastInfo) return record;
  CardLastInfo& last = record->lastInfo.emplace();
  last.bet = readCardBet(lastInfo["betInfo"].json(), game.areas);
  // Set only if the key is there, because runningBet takes a missing totalWin for a bet that still
  // runs. A win of 0 must stay different from none.
  if (lastInfo["totalWin"].exist()) last.totalWin = lastInfo["totalWin"].d();
  readLastRound(lastInfo, last);
  return record;
}

CardTableBets CardReader::readBets(const JSON& data, const std::string& gid) const {
  CardTableBets bets;
  for (int area = 0; area < game.areas; ++area) {
    const JSON::Value& told = data["betInfo"][CardAreas::key(area)];
    // Each area gets an entry, even one the server doesn't mention, so that the index is the
    // area's number.
    CardAreaBets& here = bets.emplace_back(CardAreaBets{.total = amountOf(told["totalBet"])});
    for (const auto& [name, bettor] : told["list"]) {
      here.bettors.push_back(bettor[game.idKey].str() == gid ? 0 : amountOf(bettor["gold"]));
    }
  }
  return bets;
}

CardHistory CardReader::readHistory(const JSON& list) {
  CardHistory history;
  for (const auto& [name, result] : list) history.push_back(readResult(result.json()));
  return history;
}

std::optional<CardDeal> CardReader::readDeal(const JSON& player, const JSON& banker, const JSON& result) const {
  const auto playerCards = readCards(player), bankerCards = readCards(banker);
  // All or nothing: one useless side or an unknown winner drops the deal, so whoever holds a
  // CardDeal needn't check it again.
  if (!playerCards || !bankerCards || readResult(result).winner == CardResult::unknown) return std::nullopt;
  return CardDeal{*playerCards, *bankerCards, readResult(result)};
}

std::optional<Cards> CardReader::readCards(const JSON& codes) const {
  if (codes.count() < game.fewestCards || codes.count() > game.mostCards) return std::nullopt;
  Cards cards;
  for (const auto& [name, value] : codes) {
    const std::optional<int> code = numberUpTo(value, std::numeric_limits<int>::max());
    if (!code) return std::nullopt;
    // Codes may run beyond one deck: 60 becomes 8, the nine of spades. One bad code refuses the
    // whole side.
    cards.push_back(*code % cardsInDeck);
  }
  return cards;
}
