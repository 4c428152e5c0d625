/*
 * Keeps the pay board in step with bet, jackpots and win. The amounts are worked out from the pay
 * rows whenever they are needed, while `won_` carries the hand from showWin to OnTake and `clear`.
 * Install must come before all that reads the rows or the deal.
 */
#include "slot_games/att/pay_board.h"

#include "slot_games/att/amount_label.h"

using att::runDown, att::write;
using poker::OnePair, poker::TopHand;

void ATT_HoldCard::describe(ClassTable<ATT_HoldCard>& table) {
  using Self = ATT_HoldCard;
  table.field("names", &Self::names_)
      .field("prizes", &Self::prizes_)
      .field("mJP", &Self::mJP_)
      .field("type", &Self::type_)
      .field("mJPType", &Self::mJPType_)
      .field("rowMarks", &Self::rowMarks_)
      .field("rowColours", &Self::rowColours_)
      .field("litColour", &Self::litColour_)
      .field("zeroColour", &Self::zeroColour_);
}

void ATT_HoldCard::Install(const ATT_GameData& data) {
  // Only the address is kept, so the data must outlive the board's use of it.
  data_ = &data;
  for (int type = OnePair; type <= TopHand; ++type) names_.at(type - OnePair)->setText(data.nameOf(type));
  SetMJP(data.normalJP);
}

// The labels lie in one list, row after row: with ten prizes to a row, the first of row 2 is at
// 20.
Label& ATT_HoldCard::prize(int row, int type) const { return *prizes_.at(row * TopHand + type - OnePair); }

double ATT_HoldCard::amountOf(int row, int type) const {
  // Net amounts, so the lit parts of a big hand sum to its full prize. A net 47 at a total bet of
  // 2 shows 94.
  return totalBet_ * ATT_GameData::netOf(data_->payRow(row))[type - OnePair];
}

void ATT_HoldCard::ChangeBetLevel(double totalBet) {
  totalBet_ = totalBet;
  writePrizes();
}

void ATT_HoldCard::writePrizes() {
  for (int row = 0; row < ATT_GameData::payRows; ++row) {
    for (int type = OnePair; type <= TopHand; ++type) {
      write(prize(row, type), amountOf(row, type));
      prize(row, type).setColour(rowColours_.at(row));
    }
  }
}

void ATT_HoldCard::SetMJP(const ATT_GameData::Jackpots& amounts) {
  mJPValue_ = amounts;
  for (std::size_t slot = 0; slot < amounts.size(); ++slot) write(*mJP_.at(slot), amounts[slot]);
}

void ATT_HoldCard::markRow() { rowMarks_.at(data_->targetPoint)->show(); }

void ATT_HoldCard::showWin(int type) {
  // Remembered even without a hand, so that a later take doesn't run down an earlier win.
  won_ = type;
  for (const auto& label : prizes_) {
    label->setText("0");
    label->setColour(zeroColour_);
  }
  if (!poker::isHand(type)) return;
  for (const int part : ATT_GameData::partsOf(type)) {
    write(prize(data_->targetPoint, part), amountOf(data_->targetPoint, part));
    prize(data_->targetPoint, part).setColour(litColour_);
    type_.at(part - OnePair)->show();
  }
  if (poker::isBigPrize(type)) mJPType_.at(ATT_GameData::slotOf(type))->show();
}

void ATT_HoldCard::OnTake(double takeSpeed) {
  if (!poker::isHand(won_)) return;
  for (const int part : ATT_GameData::partsOf(won_)) {
    // The speed is shared, not the time: at 100 a second a part of 200 takes 2 seconds and one of
    // 50 half a second.
    runDown(prize(data_->targetPoint, part), amountOf(data_->targetPoint, part), takeSpeed);
  }
  const int slot = ATT_GameData::slotOf(won_);
  if (poker::isBigPrize(won_)) runDown(*mJP_.at(slot), mJPValue_[slot], takeSpeed);
}

void ATT_HoldCard::clear() {
  // Must happen before `won_` is forgotten. Only the jackpot that was won goes back to its start;
  // the slot of a smaller hand is computed but not used as an index.
  if (const int slot = ATT_GameData::slotOf(won_); poker::isBigPrize(won_)) mJPValue_[slot] = data_->normalJP[slot];
  won_ = poker::NoHand;
  // Writing also stops a run that is still going, so clearing in the middle of a take leaves the
  // right amounts.
  SetMJP(mJPValue_);
  writePrizes();
  for (const auto* marks : {&type_, &mJPType_, &rowMarks_}) {
    for (const auto& mark : *marks) mark->hide();
  }
}
