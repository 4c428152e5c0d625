/*
 * Keeps the player's stakes for each area in three hands: placed on the board, sent to the server,
 * and accepted by it. `add` and `place` fill the first, `send` moves it to the second, and
 * `accept` moves that to the third, while `recall` brings unanswered stakes back. `rules_` decides
 * which checks run, and whether accepted bets add up through a round or replace each other. The
 * last bet is kept for `repeat`, and stored under a key if there is one.
 */
#include "table_games/kit/bet_slip.h"

#include <algorithm>
#include <utility>

#include "engine/device/settings.h"
#include "engine/engine.h"

using Check = BetRules::Check;

namespace {

// Amounts come from servers and from the store. Within these bounds no sum overflows.
Amount bounded(Amount amount) { return std::clamp<Amount>(amount, 0, 1'000'000'000'000'000); }

}  // namespace

BetForm BetForm::pairs() {
  // A bet of 500 on area 0 and 100 on area 2 is written as [[0,500],[2,100]].
  const auto write = [](const Bet& bet) {
    const JSON list(0);
    for (const auto& [area, amount] : bet) list.Add(JSON::Parse({area, amount}));
    return list;
  };
  const auto read = [](const JSON& list) {
    Bet bet;
    for (const auto& [name, pair] : list) bet.push_back({pair[0].i(), pair[1].l()});
    return bet;
  };
  return {write, read};
}

void BetSlip::useStore(const std::string& key) {
  key_ = key;
  last_ = rules_.storedForm.read(JSON::Parse(engine().settings().text(key)));
}

void BetSlip::store(const Bet& bet) {
  last_ = bet;
  if (!key_.empty()) engine().settings().set(key_, rules_.storedForm.write(bet).ToString());
}

void BetSlip::setLimits(BetLimits limits) {
  limits_ = std::move(limits);
  // New limits empty all three hands; only the area numbers stay.
  for (Area& area : areas_) area = {area.number};
}

bool BetSlip::exists(int area) const { return area >= 0 && area < std::ssize(limits_.areas); }

BetLimits::Range BetSlip::range(int area) const {
  // An unknown area gets the range 0 to 0, so `clamped` cuts a stake there down to nothing.
  return exists(area) ? limits_.areas[static_cast<std::size_t>(area)] : BetLimits::Range{};
}

Amount BetSlip::chipValue() const {
  const bool isOnOffer = chip_ >= 0 && chip_ < std::ssize(limits_.chips);
  return isOnOffer ? bounded(limits_.chips[static_cast<std::size_t>(chip_)]) : 0;
}

// ---- what the player does. Each change is tried on a copy.

BetSlip::Verdict BetSlip::add(int area, double gold) {
  if (isBusy()) return {Refusal::Busy};
  if (!exists(area) || chipValue() == 0) return {Refusal::Nothing};
  BetSlip trial = *this;
  trial.use(area).placed += chipValue();
  // The trial already contains the chip, so the checks see the amounts as they would become. A
  // refusal leaves the real areas untouched.
  const Verdict verdict = trial.check(rules_.chipChecks, {{area, chipValue()}}, gold);
  if (verdict) areas_ = std::move(trial.areas_);
  return verdict;
}

BetSlip::Verdict BetSlip::repeat(double gold) { return place(last_, gold); }

BetSlip::Verdict BetSlip::doubleUp(double gold) {
  Bet doubled = placed();
  // Only what is still placed doubles: with 300 placed and 500 accepted, 600 are placed and 500
  // stay accepted.
  for (Stake& stake : doubled) stake.amount *= 2;
  return place(doubled, gold);
}

BetSlip::Verdict BetSlip::place(const Bet& wish, double gold) {
  if (isBusy()) return {Refusal::Busy};
  const Bet wanted = rules_.clamps ? clamped(wish) : wish;
  BetSlip trial = *this;
  trial.set(&Area::placed, wanted);
  // This is asked after `set`, which drops areas that the table lacks. A wish made up only of
  // those counts as nothing.
  if (trial.placedTotal() == 0) return {Refusal::Nothing};
  const Verdict verdict = trial.check(rules_.wholeChecks, wanted, gold);
  if (verdict) areas_ = std::move(trial.areas_);
  return verdict;
}

void BetSlip::clear() { set(&Area::placed, {}); }

Bet BetSlip::clamped(Bet wish) const {
  for (Stake& stake : wish) stake.amount = std::min(stake.amount, range(stake.area).max);
  if (!rules_.exclusive) return wish;
  const auto first = std::ranges::find(wish, rules_.exclusive->first, &Stake::area);
  const auto second = std::ranges::find(wish, rules_.exclusive->second, &Stake::area);
  // Of two areas that exclude each other the first wins: 200 and 100 become 200 and 0. If the
  // first has 0, the second keeps its stake.
  if (first != wish.end() && second != wish.end() && first->amount > 0) second->amount = 0;
  return wish;
}

// ---- checks

BetSlip::Verdict BetSlip::check(const std::vector<Check>& checks, const Bet& changed, double gold) const {
  // The order of the checks decides which refusal the player sees, as the first one ends the
  // search.
  for (const Check one : checks) {
    for (const Stake& stake : changed) {
      // An area with no stake is passed over, or its minimum would refuse it.
      if (stake.amount <= 0) continue;
      if (const Verdict verdict = checkArea(one, stake.area); !verdict) return verdict;
    }
    if (const Verdict verdict = checkTotal(one, gold); !verdict) return verdict;
  }
  return {};
}

BetSlip::Verdict BetSlip::checkArea(Check one, int area) const {
  if (one == Check::Exclusion && rules_.exclusive) {
    const auto [first, second] = *rules_.exclusive;
    const bool isOneOfThem = area == first || area == second;
    // `amount` adds all three hands, so a stake already accepted on one area also bars the other.
    if (isOneOfThem && amount(first) > 0 && amount(second) > 0) return {Refusal::Excluded, area};
  }
  const bool looksAtMaximum = one == Check::AreaMaximum || one == Check::AreaRange;
  if (looksAtMaximum && amount(area) > range(area).max) return {Refusal::AboveArea, area};
  if (one == Check::AreaRange && amount(area) < range(area).min) return {Refusal::BelowArea, area};
  return {};
}

BetSlip::Verdict BetSlip::checkTotal(Check one, double gold) const {
  if (one == Check::TotalMinimum && total() < std::max<Amount>(limits_.minTotal, 1)) return {Refusal::BelowTotal};
  if (one == Check::TotalMaximum && total() > limits_.maxTotal) return {Refusal::AboveTotal};
  // Accepted stakes are not counted: 300 placed and 200 sent need 500 gold.
  if (one == Check::Gold && gold < static_cast<double>(placedTotal() + sentTotal())) return {Refusal::NoGold};
  return {};
}

// ---- what the session does

BetSlip::Verdict BetSlip::checkSend(double gold) const {
  if (isBusy()) return {Refusal::Busy};
  if (!rules_.addsUp && placedTotal() == 0) return {Refusal::BelowTotal};
  return check(rules_.sendChecks, placed(), gold);
}

Bet BetSlip::send() {
  const Bet copy = placed();
  for (Area& area : areas_) area.sent += std::exchange(area.placed, 0);
  return copy;
}

void BetSlip::accept(const Bet& sent) {
  // The stakes leave the sent hand first, otherwise `amount` would count them twice.
  withdraw(sent);
  if (rules_.addsUp) {
    for (const Stake& stake : sent) use(stake.area).accepted += stake.amount;
  } else {
    set(&Area::accepted, sent);
    store(sent);
  }
}

// What adds up through a round is stored when that ends.
void BetSlip::acceptLate(const Bet& sent) {
  if (!rules_.addsUp) store(sent);
}

void BetSlip::withdraw(const Bet& sent) {
  for (const Stake& stake : sent) {
    Area& area = use(stake.area);
    // Taking at most what is there keeps the hand from going below 0: 100 sent less 300 leaves 0.
    area.sent -= std::min(area.sent, stake.amount);
  }
}

void BetSlip::recall() {
  for (Area& area : areas_) area.placed += std::exchange(area.sent, 0);
}

void BetSlip::load(const Bet& record) {
  set(&Area::accepted, record);
  if (!rules_.addsUp) clear();
}

void BetSlip::settle() {
  // A round without an accepted bet does not overwrite the last one, so `repeat` still has it.
  if (rules_.addsUp && acceptedTotal() > 0) store(accepted());
  set(&Area::accepted, {});
}

void BetSlip::newRound() {
  // Settling comes first because the loop below wipes the accepted amounts that it may have to
  // store.
  settle();
  for (Area& area : areas_) area = {area.number};
  ++roundsOver_;
}

// ---- the amounts

BetSlip::Area& BetSlip::use(int area) {
  const auto found = std::ranges::find(areas_, area, &Area::number);
  // Adding an area may move the others in memory, so a reference from an earlier call must not be
  // used after a new one.
  return found != areas_.end() ? *found : areas_.emplace_back(Area{area});
}

Bet BetSlip::bet(Amount Area::*hand) const {
  Bet all;
  for (const Area& area : areas_) all.push_back({area.number, area.*hand});
  return all;
}

void BetSlip::set(Amount Area::*hand, const Bet& amounts) {
  for (Area& area : areas_) area.*hand = 0;
  for (const Stake& stake : amounts) {
    // The hand was zeroed above, so areas not named end at 0. If an area is named twice, the later
    // stake counts.
    if (exists(stake.area)) use(stake.area).*hand = bounded(stake.amount);
  }
}

Amount BetSlip::amount(int area) const {
  const auto found = std::ranges::find(areas_, area, &Area::number);
  return found == areas_.end() ? 0 : found->placed + found->sent + found->accepted;
}

Amount BetSlip::sum(const Bet& amounts) {
  Amount all = 0;
  // The sum is bounded at each step too, so it stops at the upper bound instead of growing past
  // it.
  for (const Stake& stake : amounts) all = bounded(all + bounded(stake.amount));
  return all;
}
