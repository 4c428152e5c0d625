/*
 * Gives a live table the rules of the wheel: its limits, how long results are shown, its histories
 * and the messages to its seats. The base class runs the phases and calls the overrides here,
 * which read and change one shared round. Once a round is settled it is copied into the histories,
 * because the next deal and draw overwrite it. The pushes and the reply on entry are built from
 * the same status, so newcomers see what the others were sent.
 */
#include "practice/party_animal/wheel_table.h"

#include <algorithm>
#include <numeric>

#include "practice/tables/live_game.h"

namespace practice {
namespace {

constexpr std::size_t longestHistory = 50;

// The newest stands in front; the 51st entry pushes out the oldest.
void keep(std::deque<JSON>& history, const JSON& newest) {
  history.push_front(newest);
  if (history.size() > longestHistory) history.pop_back();
}

JSON listOf(const std::deque<JSON>& history) {
  const JSON list(0);
  for (const JSON& entry : history) list.Add(entry);
  return list;
}

// The last table of each room is kept full.
LiveTable::Setup setupOf(const WheelRoom& rules, int roomNO, int tableNO) {
  // Tables count from 0, so in a room of 9 the full one is number 8.
  return {.id = WheelTable::idOf(roomNO, tableNO),
          .areas = WheelRound::areas,
          .plainAreas = {0, 1, 2, 4, 5, 6, 8, 9, 10, 12},
          .chips = rules.chips(),
          .seats = 8,
          .isFull = tableNO == rules.tables - 1,
          .betsAddUp = true,
          .age = 2600};
}

}  // namespace

WheelTable::WheelTable(LiveGame& owner, const WheelRoom& own, int room, int table)
    : LiveTable(owner, setupOf(own, room, table)), rules(own), roomNO(room), tableNO(table) {}

std::string WheelTable::idOf(int room, int table) {
  return "8003_" + std::to_string(room) + "_" + std::to_string(table);
}

// ---- the rules

int WheelTable::resultTime() const {
  // In the order of Kind. One prize takes 22, and each further one 5 more: three dragons 22 + 5 ×
  // 2 = 32, four winds 37. A grand slam has three, as only one animal of each colour is marked.
  constexpr int prizes[] = {1, 1, 1, 3, 4, 3};  // by kind
  return 22 + 5 * (prizes[round_.kind] - 1);
}

Stakes WheelTable::areaMaxima() const {
  Stakes most;
  // The first two places of each row may take half of the largest total, the others a quarter.
  // With a total of 20000 that is 10000 and 5000; of the signs, the third is the one with a
  // quarter.
  for (int area = 0; area < WheelRound::areas; ++area) most.push_back(rules.largestTotal() / (area % 4 < 2 ? 2 : 4));
  return most;
}

// Three rules hold together: not both of the first two signs, no area above its own maximum, and
// the sum within the room's total. The areas are compared pair by pair, so the stakes need an
// entry for each area.
bool WheelTable::allows(const Seat&, const Stakes& stakes) const {
  const bool excludes = stakes[WheelRound::firstSign] > 0 && stakes[WheelRound::firstSign + 1] > 0;
  return !excludes && std::ranges::equal(stakes, areaMaxima(), std::less_equal()) &&
         std::reduce(stakes.begin(), stakes.end()) <= rules.largestTotal();
}

void WheelTable::settled() {
  keep(results_, round_.record());
  sinceGrandSlam_ = round_.kind == WheelRound::GrandSlam ? 0 : sinceGrandSlam_ + 1;
  for (const Seat& seat : seats()) {
    // Seats without a player may have stakes too, but get no history.
    if (!seat.player || seat.totalBet() == 0) continue;
    const auto bet = static_cast<double>(seat.totalBet());
    // Round, stake, win, net win and time: 100 staked on an area that pays 13 gives 100, 1300 and
    // 1200. Kept by gid rather than by seat, so the history outlasts the seat.
    keep(ownRounds_[seat.gid], JSON::Parse({round_.record(), bet, seat.totalWin(), seat.totalWin() - bet, time()}));
  }
}

// ---- records

JSON WheelTable::kinds() const {
  const JSON list(0);
  for (const JSON& result : results_) list.Add(JSON{{"type", result[0].i()}});
  return list;
}

JSON WheelTable::histories() const {
  return {{"list", listOf(results_)}, {"histories", kinds()}, {"nonGrandSlamTimes", sinceGrandSlam_}};
}

JSON WheelTable::historyOf(const std::string& gid) const {
  // Someone who has not bet here gets an empty list.
  return {{"list", ownRounds_.contains(gid) ? listOf(ownRounds_.at(gid)) : JSON(0)}};
}

JSON WheelTable::seatPlayers() const {
  const JSON list(0);
  for (const Seat& seat : seats()) {
    // A seat without a player counts as having a picture.
    const bool hasPicture = !seat.player || game.players().picture(seat.gid);
    list.Add(JSON{{"seatNO", seat.number}, {"gid", seat.gid}, {"nickname", seat.nickname}, {"gold", seat.gold()},
                  {"flags", hasPicture ? "1" : "0"}});
  }
  return list;
}

JSON WheelTable::status() const {
  const JSON opt{{"rouletteWheel", JSON{{"payout", inRows(round_.payout)}, {"color", round_.color}}}};
  // The result is added only once bets are closed. Before that, the round still holds the flags
  // and kind of the draw before.
  if (!takesBets()) {
    const JSON paid(0);
    for (const Seat& seat : seats()) {
      // Seats without a player have no record to draw on, so gid and gold are taken from the seat
      // itself.
      const JSON money = seat.player ? playerRecord(*seat.player) : JSON{{"gid", seat.gid}, {"gold", seat.gold()}};
      money.Add("totalBet", seat.totalBet());
      money.Add("winInfo", JSON{{"totalWin", seat.totalWin()}});
      paid.Add(money);
    }
    opt.Add("players", paid);
    opt.Add("winFlag", inRows(round_.winFlag));
    opt.Add("winType", static_cast<int>(round_.kind));
    opt.Add("extra", round_.kind == WheelRound::Double || round_.kind == WheelRound::BetDouble ? WheelRound::extra : 1);
  }
  return {{"state", takesBets() ? 0 : 1}, {"time", time()}, {"expire", expire()}, {"stateDelayTime", 2},
          {"stateTotalTime", expire() - began()}, {"stateGapTime", 5}, {"tableBet", JSON{{"gold", inRows(totals())}}},
          {"histories", kinds()}, {"opt", opt}};
}

// Only for a seat with a player, whose record is read without a check.
JSON WheelTable::entry(const Seat& seat) const {
  const JSON player = playerRecord(*seat.player);
  player.Add("betted", JSON{{"totalGold", seat.totalBet()}, {"gold", inRows(seat.stakes)}});
  return {{"status", status()},
          {"seatPlayers", seatPlayers()},
          {"player", player},
          {"betLimit", JSON::Parse({rules.smallestChip, rules.largestTotal()})},
          {"unitBetUpperLimit", inRows(areaMaxima())},
          {"betLevel", setup.chips}};
}

// ---- pushes

void WheelTable::phaseBegan() {
  tell("PARTY_STATE", [this](const Seat&) { return status(); });
}

void WheelTable::betPlaced(const Seat&) {
  // A bet goes to the whole table, as it changes the totals and the gold that all of them see.
  tell("PLAYERS_BETTING", [this](const Seat&) {
    return JSON{{"tableBetted", JSON{{"gold", inRows(totals())}}}, {"players", seatPlayers()}};
  });
}

void WheelTable::seatsChanged() {
  tell("PLAYERS_CHANGE", [this](const Seat&) { return seatPlayers(); });
  // Set only after the table has been made, so it may still be empty here.
  if (onSeatsChanged) onSeatsChanged();
}

}  // namespace practice
