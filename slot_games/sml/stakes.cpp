/*
 * Turns presses of the stake keys into units and shows them. SML_GroupBtn makes clicks out of a
 * press or a hold; SML_BetController hooks these to Add() and AllInBet(), which pass through
 * beginStake() before they touch bets_. Labels follow bets_ through ReductionBets(), so each
 * change ends with it.
 */
#include "slot_games/sml/stakes.h"

#include "engine/text/label.h"
#include "engine/widgets/button.h"

#include <algorithm>
#include <numeric>

void SML_GroupBtn::describe(ClassTable<SML_GroupBtn>& table) {
  table.field("startTime", &SML_GroupBtn::startTime_).field("sendRate", &SML_GroupBtn::sendRate_);
}

void SML_GroupBtn::created() {
  node().get<Button>()->press = [this](bool isDown) { press(isDown); };
}

// A tap clicks once, on release; a hold repeats from fixedStep() and clicks once more on release.
// If isOpen fails during the hold, isPress_ is dropped and the release does nothing.
void SML_GroupBtn::press(bool isDown) {
  const bool wasHeld = std::exchange(isPress_, isDown && isOpen());
  untilRepeat_ = startTime_;
  if (wasHeld && !isDown) onClick();
}

void SML_GroupBtn::fixedStep() {
  constexpr double stepLength = 0.02;
  isPress_ = isPress_ && isOpen();
  if (!isPress_) return;
  // Adding to what is left carries the remainder over, which keeps the pace even. The lower bound
  // of one step lets the loop end when sendRate_ is 0.
  for (untilRepeat_ -= stepLength; untilRepeat_ <= 0; untilRepeat_ += std::max(sendRate_, stepLength)) onClick();
}

// ---- the stakes

void SML_BetController::describe(ClassTable<SML_BetController>& table) {
  using Self = SML_BetController;
  table.field("groupBtn", &Self::groupBtn_)
      .field("allInBtn", &Self::allInBtn_)
      .field("clearBtn", &Self::clearBtn_)
      .field("betLabel", &Self::betLabel_)
      .field("totalBetLabel", &Self::totalBetLabel_)
      .operation("ClearAllBet", &Self::ClearAllBet);
}

std::optional<int> SML_BetController::indexOf(int symbol) {
  constexpr int firstBar = 14, lastBar = 16, bar = 7;
  if (symbol < 0 || symbol > lastBar) return std::nullopt;
  return symbol >= firstBar ? bar : symbol % bar;
}

void SML_BetController::created() {
  const auto join = [this](SML_GroupBtn& key, Hook<void()> click) {
    key.onClick = std::move(click);
    // Asks the controller's own hook at each call, because the scene sets that hook separately.
    key.isOpen = [this] { return isOpen(); };
  };
  for (int idx = 0; idx < symbols; ++idx) join(*groupBtn_.at(idx), [this, idx] { Add(idx); });
  join(*allInBtn_, [this] { AllInBet(); });
}

void SML_BetController::step() {
  if (std::exchange(looksOpen_, isOpen()) == isOpen()) return;
  allInBtn_->node().get<Button>()->setUsable(looksOpen_);
  clearBtn_->setUsable(looksOpen_);
}

void SML_BetController::Init(int betBoundary, bool isReset) {
  betBoundary_ = betBoundary;
  isReset_ = isReset;
  reset_ = false;
  bets_ = {};
  ReductionBets();
}

bool SML_BetController::beginStake() {
  if (!isOpen()) return false;
  // After a round with stakes 3 and 2, a press on the first key gives 1 and 0, not 4 and 2. A
  // refused call leaves the mark in place.
  if (std::exchange(reset_, false)) ClearAllBet();
  return true;
}

void SML_BetController::Add(int idx) {
  // beginStake() has to come first: it may clear the old stakes, and one at the boundary would
  // otherwise block the new round's first unit.
  if (!beginStake() || bets_.at(idx) >= betBoundary_) return;
  ++bets_[idx];
  staked(idx);
  ReductionBets();
}

void SML_BetController::AllInBet() {
  if (!beginStake()) return;
  for (int& units : bets_) units += units < betBoundary_ ? 1 : 0;
  staked(0);
  ReductionBets();
}

void SML_BetController::ClearAllBet() {
  if (!isOpen()) return;
  bets_ = {};
  ReductionBets();
}

void SML_BetController::SetReplayBets(const JSON& list) {
  constexpr int most = 1'000'000;
  // Replayed stakes are not held to betBoundary_. The cap keeps the sum of eight at 8,000,000 or
  // less, well within an int.
  for (int idx = 0; idx < symbols; ++idx) bets_[idx] = std::clamp(list[idx].i(), 0, most);
  ReductionBets();
}

int SML_BetController::totalBetNum() const { return std::accumulate(bets_.begin(), bets_.end(), 0); }

bool SML_BetController::ReturnIsPress() const {
  return allInBtn_->ReturnIsPress() || std::ranges::any_of(groupBtn_, [](auto& key) { return key->ReturnIsPress(); });
}

// Blanks labels and leaves bets_ untouched, so ReductionBets() can bring them back.
void SML_BetController::WinShow(const Flags& won) {
  for (int idx = 0; idx < symbols; ++idx) {
    if (!won[idx]) betLabel_.at(idx)->setText("");
  }
}

void SML_BetController::ReductionBets() {
  for (int idx = 0; idx < symbols; ++idx) betLabel_.at(idx)->setText(std::to_string(bets_[idx]));
  totalBetLabel_->setText(std::to_string(totalBetNum()));
}
