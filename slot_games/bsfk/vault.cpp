/*
 * Keeps the count of collected items and plays its changes. AddCollect() raises the count at once,
 * while StartRotation() first lets the door turn and then changes the count under the fire. The
 * number is held in mBonusNum_, and the label is rewritten from it after each change.
 */
#include "slot_games/bsfk/vault.h"

#include "engine/motion/tween.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "slot/kit/show/show_anew.h"

#include <algorithm>

void BSFK_BonusRotation::describe(ClassTable<BSFK_BonusRotation>& table) {
  using Self = BSFK_BonusRotation;
  table.field("bonus", &Self::bonus_)
      .field("collectBar", &Self::collectBar_)
      .field("collectAni", &Self::collectAni_)
      .field("collectFireAni", &Self::collectFireAni_)
      .field("collect", &Self::collect_)
      .field("floatCollect", &Self::floatCollect_)
      .field("fireSeconds", &Self::fireSeconds_);
}

void BSFK_BonusRotation::ResetCollect() {
  mBonusNum_ = 0;
  collect_->setText("");
  HideCollect();
}

void BSFK_BonusRotation::HideCollect() {
  for (const auto& part : {collectBar_, collectAni_, collectFireAni_}) part->hide();
}

void BSFK_BonusRotation::AddCollect(int items) {
  mBonusNum_ += items;
  collect_->setText(std::to_string(mBonusNum_));
  showAnew(*collectAni_);
}

void BSFK_BonusRotation::turnDoor() {
  // Rewinds first, so that a door that has already turned can turn again.
  bonus_->restart();
  bonus_->play();
}

Routine BSFK_BonusRotation::StartRotation(int change) {
  turnDoor();
  co_await seconds(bonus_->duration);
  // The floating label takes the old text before the count changes, or it would show the new one.
  floatCollect_->setText(collect_->text());
  // Adding as double keeps the sum from overflowing an int. The count stops at 0: 3 with a change
  // of -5 gives 0.
  mBonusNum_ = std::max(toWhole<int>(static_cast<double>(mBonusNum_) + change), 0);
  collect_->setText(std::to_string(mBonusNum_));
  showAnew(*collectFireAni_);
  co_await seconds(fireSeconds_);
  collectFireAni_->hide();
}
