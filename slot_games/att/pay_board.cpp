#include "slot_games/att/pay_board.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "shell/numbers/tween_run_num.h"

using poker::OnePair, poker::TopHand;

namespace {

void write(Label& label, double amount) {
  label.node().get<TweenRunNum>()->StopValue();
  label.setText(formatNumber(amount, SlotGameData::totalwinFormat()));
}

void runDown(Label& label, double amount, double speed) {
  const auto seconds = static_cast<float>(amount / speed);
  label.node().get<TweenRunNum>()->StartValue(amount, 0.0, seconds, SlotGameData::totalwinFormat(), {});
}

}  // namespace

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
  data_ = &data;
  for (int type = OnePair; type <= TopHand; ++type) names_.at(type - OnePair)->setText(data.nameOf(type));
  SetMJP(data.normalJP);
}

Label& ATT_HoldCard::prize(int row, int type) const { return *prizes_.at(row * TopHand + type - OnePair); }

void ATT_HoldCard::ChangeBetLevel(double totalBet) {
  totalBet_ = totalBet;
  writePrizes();
}

void ATT_HoldCard::writePrizes() {
  for (int row = 0; row < ATT_GameData::payRows; ++row) {
    const PokerData::PayRow pays = ATT_GameData::netOf(data_->payRow(row));
    for (int type = OnePair; type <= TopHand; ++type) {
      write(prize(row, type), totalBet_ * pays[type - OnePair]);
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
  won_ = type;
  for (const auto& label : prizes_) {
    label->setText("0");
    label->setColour(zeroColour_);
  }
  if (!poker::isHand(type)) return;
  const PokerData::PayRow pays = ATT_GameData::netOf(data_->payRow(data_->targetPoint));
  for (const int part : ATT_GameData::partsOf(type)) {
    write(prize(data_->targetPoint, part), totalBet_ * pays[part - OnePair]);
    prize(data_->targetPoint, part).setColour(litColour_);
    type_.at(part - OnePair)->show();
  }
  if (poker::isBigPrize(type)) mJPType_.at(ATT_GameData::slotOf(type))->show();
}

void ATT_HoldCard::OnTake(double takeSpeed) {
  if (!poker::isHand(won_)) return;
  const PokerData::PayRow pays = ATT_GameData::netOf(data_->payRow(data_->targetPoint));
  for (const int part : ATT_GameData::partsOf(won_)) {
    runDown(prize(data_->targetPoint, part), totalBet_ * pays[part - OnePair], takeSpeed);
  }
  const int slot = ATT_GameData::slotOf(won_);
  if (poker::isBigPrize(won_)) runDown(*mJP_.at(slot), mJPValue_[slot], takeSpeed);
}

void ATT_HoldCard::clear() {
  if (const int slot = ATT_GameData::slotOf(won_); poker::isBigPrize(won_)) mJPValue_[slot] = data_->normalJP[slot];
  won_ = poker::NoHand;
  SetMJP(mJPValue_);
  writePrizes();
  for (const auto* marks : {&type_, &mJPType_, &rowMarks_}) {
    for (const auto& mark : *marks) mark->hide();
  }
}
