/*
 * Answers a card game's requests and builds the records that its tables have in common, while
 * derived games add their own keys. A request finds the player's table and seat through LiveGame
 * and leaves the betting itself to the table. Entering must come first: betting and leaving are
 * refused to a player without a table. Entering and synchronising both end in withLastInfo(), so a
 * returning client sees the stakes that concern him.
 */
#include "practice/cards/card_game.h"

#include <numeric>

namespace practice {

// The rules are kept by reference and must outlive the game.
CardGame::CardGame(World& world, std::string name, std::string id, Wire ownWire, const CardRules& ownRules)
    : LiveGame(world, std::move(name), std::move(id)), wire(ownWire), rules(ownRules) {
  idKey = wire.idKey;
  serve(wire.entryGame, [this](Call& call) { return success(lobby(*call.player)); });
  serve(wire.entryTable, &CardGame::entryTable);
  serve(wire.exitTable, &CardGame::exitTable);
  serve(wire.bet, &CardGame::bet);
  serve(wire.finish, &CardGame::finish);
  serve(wire.sync, &CardGame::sync);
}

void CardGame::addTables() {
  const Stakes small{10, 50, 100, 500, 1000}, large{100, 500, 1000, 5000, 10'000};
  const Stakes huge{1000, 5000, 10'000, 50'000, 100'000};
  // The betting areas are the same for all tables of a game, so they are filled in here and left
  // out of the list below.
  const auto add = [this](LiveTable::Setup setup, CardTable::Limits limits) {
    setup.areas = rules.areas;
    setup.plainAreas = {CardField::Banker, CardField::Player};
    addTable<CardTable>(setup, limits);
  };
  add({.id = "A", .chips = small, .age = 1500}, {.type = 0, .least = 10, .most = 5000});
  add({.id = "B", .chips = large, .age = 2100}, {.type = 1, .least = 100, .most = 20'000});
  add({.id = "C", .chips = large, .age = 1100}, {.type = 2, .least = 500, .most = 50'000, .betVIP = 1});
  add({.id = "D", .chips = small, .isFull = true, .age = 1900}, {.type = 0, .least = 10, .most = 5000});
  add({.id = "E", .chips = huge, .minVIP = 3, .minGold = 1'000'000, .age = 800},
      {.type = 3, .least = 1000, .most = 500'000, .betVIP = 3});
}

bool CardGame::knowsOutcome(const std::string& name) const {
  return name == CardTable::lastOfShoe || rules.wishes.contains(name);
}

void CardGame::sentAway(Player& player, const JSON&) {
  tell(player, "UPDATEPLAYERINFO", playerInfo(player));  // his stake may have come back
  tell(player, "LEAVETABLE", {});
}

// ---- routes

JSON CardGame::entryTable(Call& call) {
  if (const int code = sitDown(*call.player, call.body["tableID"].str())) return envelope(code);
  CardTable& own = *tableOf<CardTable>(*call.player);
  const Seat& seat = *own.seatOf(*call.player);
  // The sample is returned only now, so that the player has his seat even when the reply comes
  // from it; later bets depend on that seat.
  if (!call.sample.empty()) return sample(call);
  const JSON reply{{"player", moneyOf(call.player->ledger.credit)}, {"status", own.status(seat)}};
  return success(withLastInfo(reply, own, seat));
}

JSON CardGame::exitTable(Call& call) {
  if (!tableOf(*call.player)) return envelope(LiveTable::NotSeated);
  standUp(*call.player);
  return success(lobby(*call.player));
}

JSON CardGame::bet(Call& call) {
  LiveTable* own = tableOf(*call.player);
  if (!own || own->setup.id != call.body["tableID"].str()) return envelope(LiveTable::NotSeated);
  Stakes stakes;
  // The order of the keys is the order of the areas, so stakes[i] belongs to CardField::keys[i],
  // as withLastInfo() assumes as well. Keys beyond the game's areas are ignored.
  for (const char* key : std::span(CardField::keys).first(static_cast<std::size_t>(rules.areas))) {
    stakes.push_back(call.body["betInfo"][key].l());
  }
  const int code = own->bet(*call.player, stakes);
  return envelope(code, {{"player", goldOf(*call.player)}});
}

JSON CardGame::finish(Call& call) {
  reportShown(*call.player);
  return success();
}

JSON CardGame::sync(Call& call) {
  constexpr int tolerance = 5;
  if (!call.sample.empty()) return sample(call);
  if (const JSON refusal = clockRefusal(call, tolerance)) return refusal;
  CardTable* own = tableOf<CardTable>(*call.player);
  if (!own) return envelope(LiveTable::NotSeated);
  // While the table is closing, the reply holds no round, only a time one past the end of the
  // closing.
  if (own->phase() == LiveTable::Phase::Closing) {
    return success({{"nextTime", own->expire() + LiveTable::closingTime + 1}});
  }
  const Seat& seat = *own->seatOf(*call.player);
  return success(withLastInfo({{"roundInfo", own->roundRecord(seat)}, {"curPlayer", own->curPlayer()}}, *own, seat));
}

// ---- records

JSON CardGame::playerInfo(const Player& player) const {
  return {{wire.idKey, player.gid},
          {"vip", player.vip},
          {"level", player.level},
          {"player", moneyOf(player.ledger.credit)}};
}

JSON CardGame::lobby(const Player& player) const {
  const JSON list(0);
  // The cast holds because addTables() creates nothing but card tables.
  for (const auto& one : tables()) list.Add(static_cast<const CardTable&>(*one).listed());
  return {{"playerInfo", playerInfo(player)}, {"tableList", list}};
}

JSON CardGame::withLastInfo(const JSON& reply, const CardTable& table, const Seat& seat) {
  const auto add = [&](int roundNO, const Stakes& stakes, const JSON& cards) {
    const JSON betInfo;
    for (std::size_t area = 0; area < stakes.size(); ++area) betInfo.Add(CardField::keys[area], stakes[area]);
    const JSON lastInfo{{"betInfo", betInfo}};
    describeLastRound(roundNO, cards, lastInfo);
    reply.Add("lastInfo", lastInfo);
    return lastInfo;
  };
  // While bets are taken, a player with a stake is shown the running round, without cards.
  // Otherwise he is shown his last round, if it was at this table; that includes a player who
  // hasn't bet yet.
  if (table.takesBets() && seat.totalBet() > 0) {
    add(table.roundNO, seat.stakes, nullptr);
  } else if (const auto last = lastRound(*seat.player); last && last->tableID == table.setup.id) {
    // The total can still be added here because lastInfo shares its content with the reply. Wins
    // of 0, 200 and 50 give 250.
    add(last->roundNO, last->stakes, last->outcome).Add("totalWin", std::reduce(last->wins.begin(), last->wins.end()));
  }
  return reply;
}

}  // namespace practice
