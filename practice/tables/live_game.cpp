/*
 * Drives all tables of a game from one timer and keeps what outlasts a single round: last rounds,
 * wished outcomes, the levels that visitors know of, and the stake noted in a player's record.
 * Seats live only in the tables, so finding a player means searching them, and `sitDown` is what
 * holds him to one seat. Tables call back for wishes, for noting stakes and for storing last
 * rounds.
 */
#include "practice/tables/live_game.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace practice {

LiveGame::LiveGame(World& world, std::string name, std::string id) : HostedGame(world, std::move(name), std::move(id)) {
  // A round that the end of the service cut off was never drawn.
  for (Player& player : players().all()) {
    // The noted stake has already left the ledger. It is added back and then removed from the
    // record, so that it can't be paid back a second time. After a settled round it is 0 and adds
    // nothing.
    const JSON own = record(player);
    player.ledger.credit.gold += own["stake"].d();
    own.Remove("stake");
  }
}

void LiveGame::noteStake(Player& player, std::int64_t stake) { record(player).Set("stake", stake); }

// ---- time

void LiveGame::open() {
  constexpr int spacing = 7;  // seconds between the tables' rounds
  addTables();
  int head = random().whole(0, spacing);
  // Each table starts 7 seconds further back in its rounds than the one before: with a first head
  // of 3 they get 3, 10, 17 and so on.
  for (const auto& one : tables_) one->start(timestamp(), std::exchange(head, head + spacing));
  tick();
}

void LiveGame::tick() {
  // A late tick loses nothing, as each table steps through every second it has missed.
  for (const auto& one : tables_) one->runUntil(timestamp());
  tellNewVips();
  constexpr double margin = 0.001;  // so that no rounding wakes it just before the second
  // At 12.4 this waits 0.601 seconds and wakes at 13.001. Waking at 12.999 would still give
  // timestamp 12, and the tables wouldn't move.
  after(std::floor(now()) + 1 + margin - now(), [this] { tick(); });
}

// Who buys a level while he is in the game hears of that, and of nothing else.
void LiveGame::tellNewVips() {
  for (const Player* visitor : visitors()) {
    // A visitor seen for the first time is only entered with his present level. `leave` drops the
    // entry, so one who returns starts afresh.
    const auto [known, isNew] = vips_.try_emplace(visitor->gid, visitor->vip);
    const bool hasChanged = std::exchange(known->second, visitor->vip) != visitor->vip;
    if (!isNew && hasChanged) tell(*visitor, "UPDATEPLAYERINFO", {{idKey, visitor->gid}, {"vip", visitor->vip}});
  }
}

JSON LiveGame::clockRefusal(const Call& call, int tolerance) const {
  constexpr int clockIsOff = 310;
  const bool isOff = std::abs(call.body["timestamp"].d() - static_cast<double>(timestamp())) > tolerance;
  return isOff ? envelope(clockIsOff, {{"timestamp", timestamp()}}) : nullptr;
}

// ---- seats

LiveTable* LiveGame::find(const std::string& id) const {
  const auto found = std::ranges::find_if(tables_, [&](const auto& one) { return one->setup.id == id; });
  return found == tables_.end() ? nullptr : found->get();
}

LiveTable* LiveGame::find(const Player& player) const {
  const auto found = std::ranges::find_if(tables_, [&](const auto& one) { return one->seatOf(player) != nullptr; });
  return found == tables_.end() ? nullptr : found->get();
}

int LiveGame::sitDown(Player& player, const std::string& tableID) {
  LiveTable* wanted = find(tableID);
  if (!wanted) return LiveTable::Full;
  // This must come before `standUp`, which would give up the seat and refund the bet of a player
  // who merely asks for his own table again.
  if (wanted->seatOf(player)) return 0;
  standUp(player);
  return wanted->sitDown(player);
}

void LiveGame::standUp(Player& player) {
  if (LiveTable* own = find(player)) own->standUp(player);
}

void LiveGame::leave(Player& player) {
  standUp(player);
  lastRounds_.erase(player.gid);
  vips_.erase(player.gid);
}

void LiveGame::describePlace(const Player& player, const JSON& session) const {
  const LiveTable* own = find(player);
  session.Set("locate", own ? 2 : lobbyLocate);
  if (own) session.Set(placeKey, own->setup.id);
}

void LiveGame::tellLobby(const std::string& name, const JSON& body) const {
  for (const Player* visitor : visitors()) {
    if (!find(*visitor)) tell(*visitor, name, body);
  }
}

std::optional<LiveGame::LastRound> LiveGame::lastRound(const Player& player) const {
  const auto kept = lastRounds_.find(player.gid);
  return kept == lastRounds_.end() ? std::nullopt : std::optional(kept->second);
}

// ---- orders

bool LiveGame::fixNext(const std::string& outcome) {
  if (!knowsOutcome(outcome)) return false;
  wishes_.push_back(outcome);
  return true;
}

std::string LiveGame::takeWish() {
  if (wishes_.empty()) return "";
  const std::string wish = wishes_.front();
  wishes_.pop_front();
  return wish;
}

bool LiveGame::unseat(const JSON& wish) {
  bool hasUnseated = false;
  for (Player* visitor : visitors()) {
    if (!find(*visitor)) continue;
    // The seat is given up first, so `sentAway` finds the player already without a table.
    // `visitors()` doesn't change here, as he stays in the game.
    standUp(*visitor);
    sentAway(*visitor, wish);
    hasUnseated = true;
  }
  return hasUnseated;
}

}  // namespace practice
