/*
 * Runs the card side of a live table: LiveTable calls the overrides as phases begin and end, and
 * these deal from the shoe, check stakes, and tell the table and the lobby. draw() fixes the round
 * in coup_, from which payout, outcome and result time are then derived. coups_ collects the
 * rounds of the present shoe, and paused() starts a new shoe with an empty history. What differs
 * between the games is asked of cardGame().
 */
#include "practice/cards/card_table.h"

#include <utility>

#include "practice/cards/card_game.h"

namespace practice {
namespace {

constexpr int dealingTime = 5;
// The bet lists in the records have one entry for each level, but all entries of a list are equal
// here.
constexpr std::size_t vipLevels = 16;

// A band of levels that holds every player.
JSON bandWith(const JSON& members) {
  const JSON band{{"lowerLV", 0}, {"upperLV", -1}};
  for (const auto& [name, value] : members) band.Add(name, value);
  return JSON::Parse({band});
}

}  // namespace

CardTable::CardTable(LiveGame& owner, Setup own, Limits limits) : LiveTable(owner, std::move(own)), limits_(limits) {
  // A new Shoe is empty, and the deal functions read its front without a check, so it has to be
  // filled before the first round.
  shoe_.refill(random());
}

// The cast isn't checked: a CardTable must be owned by a CardGame, though the constructor accepts
// any LiveGame.
const CardGame& CardTable::cardGame() const { return static_cast<const CardGame&>(game); }

// ---- the rules

void CardTable::prepareRound() { shoe_.discard(coups_.empty() ? 6 : 1); }

// That makes 5 + 20 = 25 s in baccarat and 5 + 15 = 20 s in dragon-tiger.
int CardTable::bettingTime() const { return dealingTime + cardGame().rules.roundMaxCount; }

void CardTable::draw(const std::string& wish) {
  if (!wish.empty()) arrangeFor(wish);
  // Dealing leaves the shoe as it is; the next line takes out as many cards as the round used,
  // which in baccarat is 4 to 6.
  coup_ = cardGame().rules.deal(shoe_.cards());
  shoe_.discard(coup_.cards());
  coups_.push_back(coup_);
}

// What is left of a shoe may hold no fitting cards; then the round is an ordinary one.
void CardTable::arrangeFor(const std::string& wish) {
  constexpr int mostTries = 20'000;
  // Leaves exactly 26 cards, so that this round takes the shoe below its reserve and the shuffle
  // follows. If fewer are left already, the count is negative and discard() takes none.
  if (wish == lastOfShoe) return shoe_.discard(shoe_.remaining() - Shoe::reserve);
  const CardRules& rules = cardGame().rules;
  // Each try deals for a test only. The cards in front are tried before the first stir, and a stir
  // exchanges just the six that a round can need. A wish has to be a key of the rules: at() throws
  // for another word.
  for (int tries = 0; tries < mostTries && !rules.wishes.at(wish)(rules.deal(shoe_.cards())); ++tries) {
    shoe_.stir(CardRules::mostCards, random());
  }
}

double CardTable::payout(int area, std::int64_t stake) const { return cardGame().rules.payout(coup_, area, stake); }

std::int64_t CardTable::mostOn(int area) const {
  // With a most of 5000, a seat can put 5000 on banker or player but 500 on the tie or a pair.
  return area == CardField::Banker || area == CardField::Player ? limits_.most : limits_.most / 10;
}

bool CardTable::allows(const Seat& seat, const Stakes& stakes) const {
  // The VIP limit holds for players only; a seat without one skips it.
  if (seat.player && seat.player->vip < limits_.betVIP) return false;
  for (int area = 0; const std::int64_t stake : stakes) {
    // A stake of 0 means no bet on that area, so the lower limit doesn't apply to it.
    if (stake > mostOn(area++) || (stake > 0 && stake < limits_.least)) return false;
  }
  // Stakes on both banker and player are refused, however small they are.
  return stakes[CardField::Banker] == 0 || stakes[CardField::Player] == 0;
}

JSON CardTable::outcome() const { return cardGame().cardsRecord(coup_); }

// ---- what it tells

void CardTable::resultEnded() {
  // Has to precede the message, because lobbyStatus() cuts the history at shown_.
  shown_ = coups_.size();
  game.tellLobby("TABLESTATUS", lobbyStatus());
}

void CardTable::paused() {
  shoe_.refill(random());
  // coups_ and shown_ are reset together: history() takes the first shown_ rounds, and there must
  // be that many.
  coups_.clear();
  shown_ = 0;
  roundNO = 0;
  game.tellLobby("TABLESTATUS", lobbyStatus());
}

void CardTable::phaseBegan() {
  tell("ROUNDINFO", [this](const Seat& seat) { return roundRecord(seat); });
}

void CardTable::seatsChanged() {
  // "BETINFO" also carries the number of players, so a change of seats is news for it too.
  hasNews_ = true;
  game.tellLobby("TABLESTATUS", lobbyStatus());
}

void CardTable::secondPassed() {
  const bool isOpen = takesBets() && time() >= began() + dealingTime;
  // The flag is cleared only when bets are open. News from the dealing time therefore waits until
  // then, and several bets between two calls go out as one message.
  if (!isOpen || !std::exchange(hasNews_, false)) return;
  tell("BETINFO", JSON{{"betInfo", betInfo()}, {"curPlayer", curPlayer()}});
}

// ---- records

JSON CardTable::history(std::size_t results) const {
  const JSON list(0);
  // `results` must not exceed the number of rounds in coups_; callers pass either shown_ or the
  // full size.
  for (const Coup& one : std::span(coups_).first(results)) {
    const JSON result{{"winner", one.winner}};
    if (setup.areas > CardField::BankerPairs) result.Add("pairs", one.pairs);
    list.Add(result);
  }
  return list;
}

JSON CardTable::lobbyStatus() const {
  return {{"tableID", setup.id}, {"curPlayer", curPlayer()}, {"roundNO", roundNO}, {"history", history(shown_)}};
}

// Limits are listed area by area, the upper ones through mostOn(), so the client is told the same
// figures that allows() applies.
JSON CardTable::rule() const {
  const JSON lower, upper;
  for (int area = 0; area < setup.areas; ++area) {
    const char* key = CardField::keys[static_cast<std::size_t>(area)];
    lower.Add(key, std::vector(vipLevels, limits_.least));
    upper.Add(key, std::vector(vipLevels, mostOn(area)));
  }
  return {{"vipEntryLimit", setup.minVIP},
          {"vipBetLimit", limits_.betVIP},
          {"goldLowerLimit", static_cast<std::int64_t>(setup.minGold)},
          {"bet", bandWith({{"vipLowerBet", lower}, {"vipUpperBet", upper}})}};
}

JSON CardTable::listed() const {
  const JSON record = lobbyStatus();
  record.Add("type", limits_.type);
  record.Add("betTime", cardGame().rules.roundMaxCount);
  record.Add("maxPlayer", setup.seats);
  record.Add("rule", rule());
  record.Add("bet", bandWith({{"vipBet", std::vector(vipLevels, setup.chips)}}));
  return record;
}

JSON CardTable::betInfo() const {
  const JSON info;
  // The totals, the stakes of a seat and the keys share one order of areas. The index moves on
  // only after the seats have been searched, and an area without bets still gets its empty list.
  for (std::size_t area = 0; const std::int64_t total : totals()) {
    const JSON list(0);
    for (const Seat& seat : seats()) {
      if (seat.stakes[area] > 0) list.Add(JSON{{cardGame().wire.idKey, seat.gid}, {"gold", seat.stakes[area]}});
    }
    info.Add(CardField::keys[area++], JSON{{"totalBet", total}, {"list", list}});
  }
  return info;
}

JSON CardTable::phaseRecord() const {
  const bool isResult = phase() == Phase::Result;
  return {{"tableID", setup.id},
          {"state", takesBets() ? 0 : isResult ? 1 : 2},
          {"roundNO", roundNO},
          {"timestamp", time()},
          {"expire", expire()},
          {"stateTotalTime", isResult ? showTime() : expire() - began()},
          {"remaining", shoe_.remaining()}};
}

JSON CardTable::roundRecord(const Seat& seat) const {
  const JSON opt{{"history", history(coups_.size())}, {"roundMaxCount", cardGame().rules.roundMaxCount}};
  cardGame().describeRound(*this, seat, opt);
  const JSON record = phaseRecord();
  record.Add("opt", opt);
  return record;
}

// Needs a seat with a player, whose ledger is read without a check.
JSON CardTable::status(const Seat& seat) const {
  const JSON record = phaseRecord();
  record.Add("history", history(coups_.size()));
  record.Add("roundMaxCount", cardGame().rules.roundMaxCount);
  record.Add("curPlayer", curPlayer());
  record.Add("betInfo", betInfo());
  record.Add("player", moneyOf(seat.player->ledger.credit));
  return record;
}

}  // namespace practice
