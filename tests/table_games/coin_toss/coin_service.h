// The smallest live game, as the practice service plays it: heads (area 0) or tails (1), even money.
#pragma once

#include "practice/tables/live_game.h"

namespace practice {

// Supplies the rules of the game, such as times, draw, payout and limit, through overrides; the
// phases and seats are left to LiveTable.
class CoinTable : public LiveTable {
public:
  using LiveTable::LiveTable;

  JSON listed() const {
    return {{"tableID", setup.id}, {"maxPlayer", setup.seats}, {"curPlayer", curPlayer()}, {"minGold", setup.minGold},
            {"chips", setup.chips}};
  }
  // Made for one seat, since it holds that player's stakes and gold. State 0 means that bets are
  // taken, which is what CoinScene reads as betting.
  JSON round(const Seat& seat) const {
    return {{"roundNO", roundNO}, {"state", takesBets() ? 0 : 1}, {"expire", expire()}, {"stakes", seat.stakes},
            {"player", playerRecord(*seat.player)}};
  }

private:
  int bettingTime() const override { return 20; }
  int resultTime() const override { return 5; }
  // A wish fixes the side: "tails" gives 1 and another name 0. Without one the side is random.
  void draw(const std::string& wish) override { side_ = wish.empty() ? random().whole(0, 2) : wish == "tails"; }
  // The payout includes the stake: 100 on the right side returns 200, a gain of 100.
  double payout(int area, std::int64_t stake) const override { return area == side_ ? 2.0 * double(stake) : 0; }
  // The limit is on both sides together, so 600 on heads and 500 on tails are refused.
  bool allows(const Seat&, const Stakes& stakes) const override { return stakes[0] + stakes[1] <= 1000; }

  void phaseBegan() override {
    tell("ROUNDINFO", [this](const Seat& seat) { return round(seat); });
  }
  void seatsChanged() override { game.tellLobby("TABLESTATUS", listed()); }

  int side_ = 0;
};

// Answers the client's five requests. Entry and sync return the round as the player's own seat
// sees it, while entering the game and leaving a table return the list of tables.
class CoinGame : public LiveGame {
public:
  explicit CoinGame(World& world) : LiveGame(world, "coin", "8900") {
    serve("coin.entryGame", [this](Call& call) { return success(lobby(*call.player)); });
    serve("coin.entry", &CoinGame::entry);
    serve("coin.exit", &CoinGame::exit);
    serve("coin.bet", &CoinGame::bet);
    serve("coin.sync", &CoinGame::sync);
  }

private:
  void addTables() override {
    // One setup is altered from table to table, so a value set for one stays for the next. That is
    // why `isFull` is switched off again before "rich" is added.
    LiveTable::Setup setup{.id = "open", .areas = 2, .plainAreas = {0, 1}, .chips = {10, 100}, .age = 100};
    addTable<CoinTable>(setup);
    setup.id = "full";
    setup.isFull = true;
    addTable<CoinTable>(setup);
    setup.id = "rich";
    setup.isFull = false;
    setup.minGold = 1'000'000;
    addTable<CoinTable>(setup);
  }
  bool knowsOutcome(const std::string& name) const override { return name == "heads" || name == "tails"; }
  // Carries the same list as the reply to an exit, so the client can show it without asking.
  void sentAway(Player& player, const JSON&) override { tell(player, "LEAVETABLE", lobby(player)); }

  JSON lobby(const Player& player) const {
    const JSON list(0);
    for (const auto& one : tables()) list.Add(static_cast<const CoinTable&>(*one).listed());
    return {{"player", playerRecord(player)}, {"tableList", list}};
  }
  // A player without a seat gets NotSeated, so a sync after he has lost his place is refused
  // instead of reading an absent table.
  JSON round(const Player& player) const {
    CoinTable* own = tableOf<CoinTable>(player);
    return own ? success(own->round(*own->seatOf(player))) : envelope(LiveTable::NotSeated);
  }

  JSON entry(Call& call) {
    const int code = sitDown(*call.player, call.body["tableID"].str());
    return code == 0 ? round(*call.player) : envelope(code);
  }
  JSON exit(Call& call) {
    standUp(*call.player);
    return success(lobby(*call.player));
  }
  JSON bet(Call& call) {
    Stakes stakes(2);
    // The bet comes as pairs of area and amount: [1, 100] puts 100 in the second slot and leaves
    // heads at 0.
    for (const auto& [name, pair] : call.body["betInfo"]) stakes[pair[0].i() == 1] = pair[1].l();
    LiveTable* own = tableOf(*call.player);
    const int code = own ? own->bet(*call.player, stakes) : LiveTable::NotSeated;
    // The player's record goes back with a refusal too, so the client learns his present gold
    // either way.
    return envelope(code, {{"player", playerRecord(*call.player)}});
  }
  JSON sync(Call& call) {
    // The clock check comes first; when it objects, its answer is returned and the round is not
    // read.
    const JSON refusal = clockRefusal(call, 10);
    return refusal ? refusal : round(*call.player);
  }
};

}  // namespace practice
