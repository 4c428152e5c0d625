/*
 * Runs a dice game: tables that draw, settle and announce rounds, and the routes through which
 * players sit down, bet and catch up. The game holds the areas and the names used on the wire, and
 * a table reaches back to it for both. Round records are built in roundFor(), for pushes as well
 * as for replies, so the two agree. Routes at a table go through serveAtTable(), which finds the
 * caller's table first.
 */
#include "practice/dice/dice_game.h"

#include <numeric>

namespace practice {

// ---- a table

DiceGame& DiceTable::dice() const { return static_cast<DiceGame&>(game); }

// The countdown is 3 shorter than the betting time, so a betting time of 15 shows as 12.
JSON DiceTable::record() const {
  constexpr int shakeTime = 3;
  return {{"roundNO", roundNO},
          {"state", takesBets() ? 0 : 1},
          {"timestamp", time()},
          {"expire", expire()},
          {"stateDelayTime", 4},
          {"stateTotalTime", expire() - began()},
          {"stateGapTime", gapTime},
          {"countdownTime", bettingTime() - shakeTime},
          {"curPlayer", curPlayer()}};
}

void DiceTable::draw(const std::string& wish) {
  for (int& face : thrown_.faces) face = random().whole(1, 7);
  // A wish that parses replaces the throw, and any other text leaves chance its way. The faces are
  // drawn in both cases, so a wish doesn't shift the later draws of the random sequence.
  thrown_ = Throw::parse(wish).value_or(thrown_);
  showType_ = random().whole(0, 100);
}

// The stake is multiplied by what the area returns on this throw: 100 at a return of 2 pays 200.
// An area outside the list makes at() throw.
double DiceTable::payout(int area, std::int64_t stake) const {
  return static_cast<double>(stake * dice().areas.at(static_cast<std::size_t>(area)).returnOn(thrown_));
}

bool DiceTable::allows(const Seat& seat, const Stakes& stakes) const {
  for (int area = 0; const std::int64_t stake : stakes) {
    // A stake is either 0 or at least the first chip: with 100 as the first chip, 50 is refused.
    // The area moves on with each stake because the left side of the "or" is evaluated each time.
    if (stake > dice().mostOn(*this, seat, area++) || (stake > 0 && stake < setup.chips.front())) return false;
  }
  return true;
}

void DiceTable::settled() {
  // The newest round stands in front, so the one dropped at the back is the oldest.
  history_.push_front({thrown_, {seats().begin(), seats().end()}});
  if (history_.size() > roundsKept) history_.pop_back();
}

void DiceTable::phaseBegan() {
  tell("ROUNDINFO", [this](const Seat& seat) { return dice().roundFor(*this, seat); });
}

void DiceTable::betPlaced(const Seat&) {
  tell("BETINFO", [this](const Seat&) {
    return JSON{{dice().wire.tableBetKey, dice().tableBets(*this)}, {"curPlayer", curPlayer()}};
  });
}

void DiceTable::seatsChanged() {
  game.tellLobby(dice().wire.tableStatusPush, {{"tableID", setup.id}, {"curPlayer", curPlayer()}});
}

// ---- the game

DiceGame::DiceGame(World& world, std::string name, std::string id, Wire names, std::vector<DiceArea> rules)
    : LiveGame(world, std::move(name), std::move(id)), wire(std::move(names)), areas(std::move(rules)) {
  // The names have been moved into wire by now, so the routes must be built from the member, not
  // from the parameter.
  serve(wire.server + ".gameHandler." + wire.entryGame, [this](Call& call) { return success(lobby(*call.player)); });
  serve(tableRoute(wire.entryTable), &DiceGame::entryTable);
  serveAtTable(wire.exitTable, [this](Call& call, DiceTable&) {
    standUp(*call.player);
    return success(lobby(*call.player));
  });
  serveAtTable("bet", std::bind_front(&DiceGame::bet, this));
  serveAtTable("syncRoundInfo", std::bind_front(&DiceGame::syncRoundInfo, this));
  serveAtTable(wire.getHistory, [this](Call&, DiceTable& table) { return success(historyReply(table)); });
  serveAtTable("performanceFinish", [this](Call& call, DiceTable& table) {
    // A report for another round than the table's present one is turned away before it can count
    // as shown.
    if (call.body["roundNO"].i() != table.roundNO) return envelope(LiveTable::TooLate);
    reportShown(*call.player);
    return success();
  });
}

void DiceGame::serveAtTable(const std::string& method, std::function<JSON(Call&, DiceTable&)> answer) {
  serve(tableRoute(method), [this, answer](Call& call) {
    // The table is looked up at each call, since a player may have left or changed it since the
    // last one. The answers can therefore rely on a seated player.
    auto* own = tableOf<DiceTable>(*call.player);
    return own ? answer(call, *own) : envelope(LiveTable::NotSeated);
  });
}

// ---- bet rules

namespace {

constexpr std::array<int, 2> bandLevels[] = {{1, 10}, {11, 30}, {31, 0}};

}  // namespace

// Each comparison that holds adds 1: level 10 gives band 0, level 11 band 1 and level 31 band 2.
// The upper end of the last band isn't consulted.
int DiceGame::bandOf(int level) { return (level > bandLevels[0][1]) + (level > bandLevels[1][1]); }

JSON DiceGame::betRule(const DiceTable& table, const std::function<JSON(int band)>& ranges) {
  const JSON units(0), bands(0);
  for (int band = 0; band < levelBands; ++band) {
    const JSON levels = JSON::Parse(bandLevels[band]);
    // The same chips are repeated for each VIP level and band; only the ranges differ by band.
    units.Add(JSON{{"level", levels}, {"betUnitsByVIP", std::vector(vipLevels, table.setup.chips)}});
    bands.Add(JSON{{"level", levels}, {"rangeByVIP", ranges(band)}});
  }
  return {{"minVIP", 0}, {"units", units}, {"ranges", bands}};
}

// ---- routes

JSON DiceGame::lobby(const Player& player) const {
  const JSON list(0);
  for (const auto& one : tables()) list.Add(listed(static_cast<const DiceTable&>(*one)));
  return {{"player", playerRecord(player)}, {wire.tableListKey, list}};
}

JSON DiceGame::roundFor(const DiceTable& table, const Seat& seat) const {
  const JSON record = table.record();
  record.Add(wire.tableBetKey, tableBets(table));
  for (const auto& [name, value] : history(table)) record.Add(name, value);
  // The result is left out while bets are open. syncRoundInfo relies on its absence to know when
  // to add an empty one.
  if (!table.takesBets()) record.Add("opt", result(table, seat));
  return record;
}

// A result that is young enough to be shown is not the last round yet.
JSON DiceGame::withOwnRounds(const JSON& reply, DiceTable& table, const Player& player) {
  // The player must be seated, as the seat is used without a check.
  const Seat& seat = *table.seatOf(player);
  if (seat.totalBet() > 0) reply.Add("betInfo", ownBet(seat.stakes));
  // Right after the throw, a player with a stake gets no "lastInfo", which would give the result
  // away before it is shown. Once gapTime is over, or if he has no stake, it is sent.
  const bool isOnShow = !table.takesBets() && seat.totalBet() > 0 && table.time() < table.began() + DiceTable::gapTime;
  if (const auto last = isOnShow ? std::nullopt : lastRound(player)) {
    const Throw dice{{last->outcome[0].i(), last->outcome[1].i(), last->outcome[2].i()}};
    reply.Add("lastInfo", lastInfo(*last, dice, std::reduce(last->wins.begin(), last->wins.end())));
  }
  return success(reply);
}

JSON DiceGame::entryTable(Call& call) {
  // Any code but 0 refuses the seat. Only after a 0 may the table and seat be dereferenced below.
  if (const int code = sitDown(*call.player, call.body["tableID"].str())) return envelope(code);
  DiceTable& own = *tableOf<DiceTable>(*call.player);
  return withOwnRounds({{"status", roundFor(own, *own.seatOf(*call.player))}}, own, *call.player);
}

JSON DiceGame::bet(Call& call, DiceTable& table) {
  const int code = table.bet(*call.player, readBet(call.body["betInfo"].json()));
  // The reply is built after the bet, from the seat as it then stands.
  return code == 0 ? success(betReply(*table.seatOf(*call.player))) : envelope(code);
}

JSON DiceGame::syncRoundInfo(Call& call, DiceTable& table) {
  if (const JSON refusal = clockRefusal(call, 10)) return refusal;
  const JSON record = roundFor(table, *table.seatOf(*call.player));
  // During betting there is no result yet, but the player's record still needs an object to go
  // into.
  if (!record.has("opt")) record.Add("opt", JSON());
  record["opt"].json().Set("player", playerRecord(*call.player));
  return withOwnRounds({{"curPlayer", table.curPlayer()}, {"roundInfo", record}}, table, *call.player);
}

}  // namespace practice
