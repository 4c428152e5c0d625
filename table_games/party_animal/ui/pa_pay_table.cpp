/*
 * Keeps the amounts of the areas and the position of the sliding board. SyncOtherBetting and
 * showOwn feed two grids, which showTotals merges into the labels. slide() and SwitchPlate set a
 * direction; step() moves share_ that way, places the board and calls arrived_.
 */
#include "table_games/party_animal/ui/pa_pay_table.h"

#include "engine/engine.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/widgets/button.h"
#include "table_games/kit/bet_slip.h"
#include "table_games/kit/chips.h"

using PayTable = paTablePayTableUI;

namespace {

constexpr double slideTime = 0.35;

Label& labelOf(const Node& area, const char* name) { return *area.findDescendant(name)->get<Label>(); }

}  // namespace

void PayTable::describe(ClassTable<PayTable>& table) {
  table.field("areas", &PayTable::areas_)
      .field("board", &PayTable::board_)
      .field("switchBtn", &PayTable::switchBtn_)
      .field("outsideY", &PayTable::outsideY_)
      .operation("Betting", &PayTable::Betting)
      .operation("SwitchPlate", &PayTable::SwitchPlate);
}

// ---- amounts

void PayTable::SetPayOutLabel(const pa::Grid& payouts) {
  payOutAry_ = payouts;
  for (int area = 0; const auto& field : areas_) {
    labelOf(*field, "payOut_lab").setText(formatText("×{0}", payouts.of(area++)));
  }
}

void PayTable::SyncOtherBetting(const pa::Grid& totals) {
  otherInt_ = totals;
  showTotals();
}

void PayTable::showOwn(const BetSlip& slip) {
  for (std::size_t area = 0; area < areas_.size(); ++area) {
    const Amount own = slip.amount(static_cast<int>(area));
    // payAry_ still holds the previous amount here. A rise from 100 to 300 turns a total of 1000
    // into 1200; a fall takes nothing off. SyncOtherBetting later replaces the sum.
    otherInt_.at(area) += std::max<Amount>(own - payAry_.at(area), 0);  // until the server's next word
    payAry_.at(area) = own;
    areas_[area]->find("frame")->setShown(own > 0);
    areas_[area]->getInDescendants<ChipStack>()->show(own, slip.limits().chips);
  }
  showTotals();
}

void PayTable::showTotals() {
  for (int area = 0; const auto& field : areas_) {
    labelOf(*field, "total_lab").setText(formatText("{0:N0}", std::max(otherInt_.of(area), payAry_.of(area))));
    ++area;
  }
}

void PayTable::ClearAll() {
  // A slide that is still under way no longer reports its arrival.
  arrived_ = nullptr;
  otherInt_ = {};
  payAry_ = {};
  showOwn(BetSlip());
}

void PayTable::resetArea(bool open) {
  for (const auto& field : areas_) field->get<Button>()->setEnabled(open);
}

// ---- the slide

void PayTable::slide(bool in, bool immediately, std::function<void()> arrived) {
  targetIsOpen_ = in;
  // Replaces a callback that has not been called yet. Even with `immediately`, the new one is
  // called by the next step() and not from here.
  arrived_ = std::move(arrived);
  if (immediately) share_ = in;
  place();
}

void PayTable::SwitchPlate() { targetIsOpen_ = !targetIsOpen_; }

void PayTable::setSwitch(bool usable) { switchBtn_->setUsable(usable); }

void PayTable::step() {
  const auto way = static_cast<float>(engine().clock().frameTime() / slideTime);
  // The clamp ends on exactly 1, which the comparison below relies on.
  share_ = std::clamp(share_ + (targetIsOpen_ ? way : -way), 0.0f, 1.0f);
  place();
  // Emptied before the call, so that the callback can start another slide with a callback of its
  // own.
  if (arrived_ && (share_ == 1 || !targetIsOpen_)) std::exchange(arrived_, nullptr)();
}

void PayTable::place() {
  board_->setShown(share_ > 0);
  // Squared, so the board slows down as it comes in: half-way, a quarter of outsideY_ is left.
  board_->setY(outsideY_ * (1 - share_) * (1 - share_));
  switchBtn_->node().child(0).setAngle(targetIsOpen_ ? -90 : 90);
}
