/*
 * Moves a table through its phases second by second and carries the money between seats and their
 * owners. `start` plays the past and then turns the table live; from then on `runUntil` follows
 * the clock, `step` changes the phase when its time is up, and `settle` draws and pays. Bets of
 * real and simulated players both end in `place`, so the same checks hold for both, and gold
 * changes hands only in `credit`.
 */
#include "practice/tables/live_table.h"

#include <algorithm>
#include <numeric>

#include "practice/tables/live_game.h"

namespace practice {

std::int64_t Seat::totalBet() const { return std::reduce(stakes.begin(), stakes.end()); }

double Seat::totalWin() const { return std::reduce(wins.begin(), wins.end()); }

LiveTable::LiveTable(LiveGame& owner, Setup own) : game(owner), setup(std::move(own)) {}

Random& LiveTable::random() const { return game.random(); }

// ---- the round

void LiveTable::start(std::int64_t now, int head) {
  // With a present second of 10000, an age of 2400 and a head of 5 the table begins at 7595 and
  // plays 2405 seconds at once. `isLive_` is set last, which keeps the pushes for phases, bets and
  // seats silent until then.
  time_ = now - setup.age - head;
  fillWithOthers();
  beginRound();
  runUntil(now);
  isLive_ = true;
}

void LiveTable::runUntil(std::int64_t second) {
  while (time_ < second) {
    ++time_;
    step();
    if (isLive_) secondPassed();
  }
}

void LiveTable::step() {
  if (time_ < expire_) {
    if (phase_ == Phase::Betting) letOthersBet();
    return;
  }
  switch (phase_) {
    // Set without `enter`, so that `expire_` stays and the closing time counts from it: betting
    // that expires at 100 closes at 100 and is settled at 102.
    case Phase::Betting: phase_ = Phase::Closing; break;
    case Phase::Closing:
      if (time_ >= expire_ + closingTime) settle();
      break;
    case Phase::Result: endResult(); break;
    case Phase::Pause: beginRound(); break;
  }
}

void LiveTable::enter(Phase phase, int seconds) {
  phase_ = phase;
  began_ = time_;
  expire_ = time_ + seconds;
  if (isLive_) phaseBegan();
}

void LiveTable::beginRound() {
  for (Seat& seat : seats_) {
    std::ranges::fill(seat.stakes, 0);
    std::ranges::fill(seat.wins, 0);
  }
  letOthersComeAndGo();
  ++roundNO;
  prepareRound();
  enter(Phase::Betting, bettingTime());
}

void LiveTable::settle() {
  const bool hasPlayer = std::ranges::any_of(seats_, &Seat::player);
  // The draw must precede the loop, because `payout` goes by its outcome. A wish is taken from the
  // line only if a real player sits here, so tables without one don't use it up.
  draw(hasPlayer ? game.takeWish() : "");
  for (Seat& seat : seats_) {
    for (std::size_t area = 0; area < seat.stakes.size(); ++area) {
      if (seat.stakes[area] > 0) seat.wins[area] = payout(static_cast<int>(area), seat.stakes[area]);
    }
    credit(seat, seat.totalWin());
    if (!seat.player || seat.totalBet() == 0) continue;
    // Noting 0 marks the stake as settled. Otherwise the constructor of `LiveGame` could pay it
    // back on top of the win.
    game.noteStake(*seat.player, 0);
    game.lastRounds_[seat.gid] = {setup.id, roundNO, time_, seat.stakes, seat.wins, outcome()};
  }
  settled();
  enter(Phase::Result, resultTime());
}

void LiveTable::endResult() {
  resultEnded();
  const int pause = pauseTime();
  if (pause <= 0) return beginRound();
  paused();
  enter(Phase::Pause, pause);
}

// ---- seats

Seat* LiveTable::seatOf(const Player& player) {
  const auto found = std::ranges::find(seats_, &player, &Seat::player);
  return found == seats_.end() ? nullptr : &*found;
}

Seat& LiveTable::addSeat() {
  // Starts at a random number and goes up to the first free one, past the end to 0: with 9 seats,
  // a taken 8 leads to 0. The search ends only if a seat is free, which callers make sure of
  // first.
  int number = random().whole(0, setup.seats);
  while (std::ranges::count(seats_, number, &Seat::number) > 0) number = (number + 1) % setup.seats;
  const auto areas = static_cast<std::size_t>(setup.areas);
  return seats_.emplace_back(Seat{.number = number, .stakes = Stakes(areas), .wins = std::vector<double>(areas)});
}

int LiveTable::sitDown(Player& player) {
  if (player.vip < setup.minVIP || player.ledger.credit.gold < setup.minGold) return BelowEntryLimits;
  if (curPlayer() >= setup.seats) return Full;
  Seat& seat = addSeat();
  seat.player = &player;
  seat.gid = player.gid;
  seat.nickname = player.nickname;
  seat.level = player.level;
  seat.vip = player.vip;
  seatsChanged();
  return 0;
}

void LiveTable::standUp(Player& player) {
  // Before the draw the stakes go back to the player; afterwards they have been paid out and must
  // not be refunded. The player must sit here, since the result of `seatOf` is used unchecked.
  if (takesBets()) refund(*seatOf(player));
  seats_.remove_if([&](const Seat& seat) { return seat.player == &player; });
  seatsChanged();
}

int LiveTable::changeSeat(Player& player, int number) {
  Seat* seat = seatOf(player);
  if (!seat) return NotSeated;
  // The player's own number counts as taken too.
  if (number < 0 || number >= setup.seats || std::ranges::count(seats_, number, &Seat::number) > 0) return SeatTaken;
  seat->number = number;
  seatsChanged();
  return 0;
}

void LiveTable::tell(const std::string& name, const std::function<JSON(const Seat&)>& body) const {
  for (const Seat& seat : seats_) {
    if (seat.player) game.tell(*seat.player, name, body(seat));
  }
}

void LiveTable::tell(const std::string& name, const JSON& body) const {
  tell(name, [&](const Seat&) { return body; });
}

// ---- money

Stakes LiveTable::totals() const {
  Stakes all(static_cast<std::size_t>(setup.areas));
  for (const Seat& seat : seats_) std::ranges::transform(all, seat.stakes, all.begin(), std::plus());
  return all;
}

int LiveTable::bet(Player& player, const Stakes& stakes) {
  Seat* seat = seatOf(player);
  if (!seat) return NotSeated;
  if (!takesBets()) return TooLate;
  // A list without entries counts as empty as well. Where bets add up, an empty one succeeds and
  // changes nothing.
  const bool isEmpty = std::ranges::count(stakes, 0) == std::ssize(stakes);
  if (setup.betsAddUp && isEmpty) return 0;
  if (!setup.betsAddUp && (isEmpty || seat->totalBet() > 0)) return BadBet;
  return place(*seat, stakes);
}

int LiveTable::place(Seat& seat, const Stakes& stakes) {
  // Each stake is checked by itself before the sum is made, so a negative one can't lower an
  // earlier bet or bring in gold.
  const auto isOdd = [](std::int64_t stake) { return stake < 0 || stake > 1'000'000'000'000; };
  if (stakes.size() > seat.stakes.size() || std::ranges::any_of(stakes, isOdd)) return BadBet;
  // The rules judge the whole round, but only the new part is charged: {100, 0} and a bet of {50,
  // 20} give {150, 20} for `allows` and a cost of 70. A list shorter than the areas leaves the
  // rest as they were.
  Stakes whole = seat.stakes;
  std::transform(stakes.begin(), stakes.end(), whole.begin(), whole.begin(), std::plus());
  if (!allows(seat, whole)) return BadBet;
  const auto cost = static_cast<double>(std::reduce(stakes.begin(), stakes.end()));
  if (cost > seat.gold()) return NoGold;

  credit(seat, -cost);
  seat.stakes = whole;
  // The total is noted, not the addition, because a cut-off round is paid back whole.
  if (seat.player) game.noteStake(*seat.player, seat.totalBet());
  if (isLive_) betPlaced(seat);
  return 0;
}

int LiveTable::takeBack(Player& player) {
  Seat* seat = seatOf(player);
  if (!seat) return NotSeated;
  if (!takesBets()) return TooLate;
  refund(*seat);
  betPlaced(*seat);
  return 0;
}

void LiveTable::refund(Seat& seat) {
  // The total must be credited before the stakes are cleared. Only seats of real players may come
  // here, as `seat.player` is used below.
  credit(seat, static_cast<double>(seat.totalBet()));
  std::ranges::fill(seat.stakes, 0);
  game.noteStake(*seat.player, 0);
}

void LiveTable::credit(Seat& seat, double amount) {
  (seat.player ? seat.player->ledger.credit.gold : seat.purse) += amount;
}

}  // namespace practice
