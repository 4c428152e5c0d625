// The part of a live table that plays the others.
#include <algorithm>

#include "engine/time/random.h"
#include "practice/tables/crowd.h"
#include "practice/tables/live_table.h"

namespace practice {
namespace {

constexpr int fewestOthers = 3, mostOthers = 7;

// The list must not be empty; callers check that first.
template <class T> const T& anyOf(const std::vector<T>& values, Random& random) {
  return values[static_cast<std::size_t>(random.whole(0, static_cast<int>(values.size())))];
}

}  // namespace

void LiveTable::fillWithOthers() {
  // The upper bound of `whole` is exclusive, hence the 1. One seat stays free: with 5 seats, a 6
  // becomes 4.
  const int some = std::min(random().whole(fewestOthers, mostOthers + 1), setup.seats - 1);
  const int wanted = setup.isFull ? setup.seats : some;
  while (curPlayer() < wanted) addOther();
}

void LiveTable::addOther() {
  std::vector<std::string> present;
  for (const Seat& seat : seats_) present.push_back(seat.gid);
  const Stranger who = meetStranger(random(), present, setup.chips.empty() ? 1 : static_cast<double>(setup.chips[0]));
  Seat& seat = addSeat();
  seat.gid = who.gid;
  seat.nickname = who.nickname;
  seat.level = who.level;
  // Lifts the level to what the table asks for.
  seat.vip = std::max(who.vip, setup.minVIP);
  seat.purse = who.gold;
}

// Between two rounds. The last free seat is left to a real player.
void LiveTable::letOthersComeAndGo() {
  if (setup.isFull) return;
  const auto others = std::ranges::count(seats_, nullptr, &Seat::player);
  const double whim = random().real();
  // One quarter of the range lets the first simulated player go, another lets one come, and the
  // half between changes nothing. `beginRound` has already cleared the stakes, so nobody leaves
  // with a bet open.
  if (whim < 0.25 && others > fewestOthers) seats_.erase(std::ranges::find(seats_, nullptr, &Seat::player));
  else if (whim > 0.75 && others < mostOthers && curPlayer() < setup.seats - 1) addOther();
  else return;
  if (isLive_) seatsChanged();
}

// Each second. What the rules refuse is simply not bet.
void LiveTable::letOthersBet() {
  if (setup.chips.empty()) return;
  // The chance for each second: a betting time of 15 seconds gives 0.2. The divisor is above 0,
  // since `step` calls this only before `expire_`.
  const double eagerness = 3.0 / static_cast<double>(expire_ - began_);  // some three bets a round
  for (Seat& seat : seats_) {
    if (seat.player || random().real() >= eagerness) continue;
    const bool isPlain = !setup.plainAreas.empty() && random().real() < 0.7;
    const int area = isPlain ? anyOf(setup.plainAreas, random()) : random().whole(0, setup.areas);
    // The smaller of two picks favours small chips, and off the plain areas a third pick does so
    // more. With three chips picked evenly, the largest comes up in 1 of 9 cases, or 1 of 27.
    const std::int64_t chip = std::min(anyOf(setup.chips, random()), anyOf(setup.chips, random()));
    Stakes stakes(seat.stakes.size());
    stakes.at(static_cast<std::size_t>(area)) = isPlain ? chip : std::min(chip, anyOf(setup.chips, random()));
    place(seat, stakes);
  }
}

}  // namespace practice
