/*
 * Counts up the winnings of one catch and closes when they are complete. Setup prepares the card
 * at a seat, OnBoom sets the expected total, and AddWin raises the sum that has come in;
 * checkCompletion compares the blasts counted out with those awaited. The ends of the timeline's
 * clips then lead from the big jump to closing, where the seat gets its number and the node is
 * destroyed.
 */
#include "fishing/specials/item_card.h"

#include "engine/motion/timeline.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "fishing/common/win_labels.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"

using Card = FishingItemEffect;

void Card::describe(ClassTable<Card>& table) {
  table.field("winLabel", &Card::winLabel_)
      .field("winRateLabel", &Card::winRateLabel_)
      .field("countLabel", &Card::countLabel_)
      .field("doubelLabel", &Card::doubelLabel_)
      .field("pos", &Card::pos_)
      .field("fonts", &Card::fonts_)
      .operation("goHome", &Card::goHome);
}

void Card::created() {
  timeline_ = node().get<Timeline>();
  timeline_->ended.add(*this, [this](const std::string& clip) { OnWinLabelTweenerOver(std::string(clip)); });
}

void Card::Setup(int playerIndex, double bet, int blasts, int factor) {
  playerIndex_ = playerIndex;
  bet_ = bet;
  totalDoCount_ = blasts;
  factor_ = factor;
  node().setPosition(pos_.at(static_cast<std::size_t>(playerIndex)));
  FishingPlayer& seat = fsm().seat(playerIndex);
  // Raised here and lowered in OnCloseOver; a card that skipped either would leave the seat's
  // count wrong.
  seat.setWinEffectCount(seat.winEffectCount() + 1);
  winLabel_->setColour(seat.myPlayer.isMe ? fonts_.front() : fonts_.back());
  if (countLabel_) countLabel_->setText(formatText("0/{0}", blasts));
  showSum(0);
  watch();
}

void Card::Open() {
  node().show();
  checkCompletion();
}

void Card::OnBoom(double totalWin) {
  totalWin_ = totalWin;
  ++blasts_;
  if (countLabel_) countLabel_->setText(formatText("{0}/{1}", blasts_, totalDoCount_));
}

void Card::AddWin(double win) {
  collectedWin_ += win;
  if (isClosing_) return;
  watch();
  showSum(collectedWin_);
  // Wins come in without the factor, totalWin_ with it: 200 at factor 3 settles 600. The tolerance
  // absorbs rounding of doubles. As the total is cumulative, a match settles all blasts answered
  // so far, even if the coins of an earlier one came late.
  if (totalWin_ - collectedWin_ * factor_ < 0.001) doneCount_ = blasts_;
  checkCompletion();
}

void Card::checkCompletion() {
  // A hidden card waits for Open, which asks again. A running big_jump is left alone, so it
  // neither restarts nor pastes the factor twice.
  if (!node().isShown() || doneCount_ == 0 || timeline_->clip() == "big_jump") return;
  if (doneCount_ < totalDoCount_) return timeline_->play("jump");
  timeline_->play("big_jump");
  if (doubelLabel_) after(0.4, [this] { pasteFactor(); }, Follow::GameTime);
}

void Card::pasteFactor() {
  doubelLabel_->setText(formatText("×{0}", factor_));
  doubelLabel_->node().show();
  const auto multiply = [this] {
    doubelLabel_->node().hide();
    showSum(collectedWin_ * factor_);
  };
  after(1.2, multiply, Follow::GameTime);
}

void Card::showSum(double sum) {
  winLabel_->setText(fsm().fixedPoint(sum));
  winRateLabel_->setText(formatText("{0:0.#}", bet_ > 0 ? sum / bet_ : 0) + fsm().texts().message("menu_msg_double"));
}

void Card::watch() {
  watchdog_.cancel();
  // An arriving win restarts this wait; an answered blast alone does not.
  watchdog_ = after(25, [this] { Close(); }, Follow::GameTime);
}

void Card::Close() {
  // The watchdog, the delay after the big jump and the dice series can each call this. The first
  // call wins, so the closing clip is not started over.
  if (std::exchange(isClosing_, true)) return;
  node().show();
  timeline_->play("close");
}

void Card::goHome() {
  Node& sum = winLabel_->node();
  TweenPosition::begin(sum, sum.parent()->toLocal(fsm().seat(playerIndex_).winAnchor().worldPosition()), 0.3);
}

void Card::OnWinLabelTweenerOver(const std::string& clip) {
  constexpr double closeTime = 3;
  if (clip == "big_jump") after(closeTime, [this] { Close(); }, Follow::GameTime);
  if (clip == "close") OnCloseOver();
}

void Card::OnCloseOver() {
  FishingPlayer& seat = fsm().seat(playerIndex_);
  seat.setWinEffectCount(seat.winEffectCount() - 1);
  // The seat gets the full answered total, even if the watchdog closed the card before the coins
  // were in.
  fsm().winLabels->showNumber({.win = totalWin_, .playerIndex = playerIndex_, .isMe = seat.myPlayer.isMe});
  node().destroy();
}
