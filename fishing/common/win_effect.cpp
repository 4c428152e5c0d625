/*
 * Plays the show of one win from a pooled node, driven by a timeline clip. `Setup` stores the win,
 * lets the seat hold the money back, and starts coins, banner and clip together; the clip then
 * calls the On... operations, and its end leads to `Recycle`. There the win goes on to the
 * collector, or to the seat as a rising number. The stored win stays in use until then, so an
 * effect must be recycled before it is set up again.
 */
#include "fishing/common/win_effect.h"

#include <algorithm>

#include "engine/motion/timeline.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "fishing/common/coin_flock.h"
#include "fishing/common/win_labels.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"

void FishingWinEffect::describe(ClassTable<FishingWinEffect>& table) {
  using Effect = FishingWinEffect;
  table.field("ani", &Effect::ani_)
      .field("coins", &Effect::coins_)
      .field("winNumLabel", &Effect::winNumLabel_)
      .field("winRate", &Effect::winRate_)
      .field("banner", &Effect::banner_)
      .field("show", &Effect::clip_)
      .field("se", &Effect::se_)
      .field("fonts", &Effect::fonts_)
      .field("outSideLimit", &Effect::outSideLimit_)
      .field("centred", &Effect::centred_)
      .field("pacedByWin", &Effect::pacedByWin_)
      .operation("OnCoinJumpOver", &Effect::OnCoinJumpOver)
      .operation("OnCoinMoveOver", &Effect::OnCoinMoveOver)
      .operation("OnShowOut", &Effect::OnShowOut)
      .operation("OnShowOn", &Effect::OnShowOn)
      .operation("OnWinLabSetEmpty", &Effect::OnWinLabSetEmpty)
      .operation("PlayChipSE", &Effect::PlayChipSE)
      .operation("PlayChipSEMuliti", &Effect::PlayChipSEMuliti);
}

void FishingWinEffect::created() {
  timeline_ = node().get<Timeline>();
  if (!timeline_) timeline_ = node().add<Timeline>();
  // Added once for the node's whole life, since the pool reuses it for many wins.
  timeline_->ended.add(*this, [this](const std::string&) { Recycle(false); });
}

void FishingWinEffect::Setup(const FishingWin& win) {
  win_ = win;
  FishingPlayer& seat = fsm().seat(win_.playerIndex);
  // Counted down again in `Recycle`, so each `Setup` needs exactly one.
  seat.setWinEffectCount(seat.winEffectCount() + 1);
  if (!win_.noBorrow) seat.BorrowMoney(win_.win, win_.winType == WIN_TYPE::GOLD, false);
  node().show();
  place();
  writeLabels();
  if (coins_) coins_->leap(jumpTime());
  if (ani_) ani_->play("showout");
  // Stretches the clip to the leap: at a jump time of 1.2 the speed is 0.83, so a call placed at
  // second 1 of the clip comes after 1.2 seconds, when the leap is over.
  timeline_->setSpeed(pacedByWin_ ? 1 / jumpTime() : 1);
  timeline_->play(clip_);
  fsm().playSE(se_);
}

void FishingWinEffect::place() {
  const Vec2 start = centred_ ? Vec2{} : win_.position;
  // The absolute values keep the lower bound from exceeding the upper, which `std::clamp`
  // requires. With a limit of 500, a win at x = 600 appears there and slides in to 500.
  const Vec2 inside{std::clamp(start.x, -std::abs(outSideLimit_.x), std::abs(outSideLimit_.x)),
                    std::clamp(start.y, -std::abs(outSideLimit_.y), std::abs(outSideLimit_.y))};
  node().setPosition(start);
  TweenPosition::begin(node(), inside, 0.35);
  if (!banner_) return;
  // Undoes what the last show left on a reused banner: faded by `OnCoinMoveOver`, and moved to the
  // seat and shrunk by `OnShowOn`.
  TweenAlpha::begin(*banner_, 1, 0);
  TweenPosition::begin(*banner_, {}, 0);
  TweenScale::begin(*banner_, 1, 0);
}

void FishingWinEffect::writeLabels() {
  if (winNumLabel_) {
    // A collector's factor is already in the win, so it is taken out for display: 600 at a factor
    // of 3 reads 200. `Recycle` divides in the same way, so label and collector agree.
    winNumLabel_->setText(fsm().fixedPoint(win_.win / (win_.collector ? std::max(win_.collector->factor(), 1) : 1)));
    if (!fonts_.empty()) winNumLabel_->setColour(win_.isMe ? fonts_.front() : fonts_.back());
  }
  if (!winRate_) return;
  // Without a bet there is no rate to work out, and the label is emptied so that no text of an
  // earlier win remains.
  const bool hasRate = win_.showsRate && win_.bet > 0;
  winRate_->setText(hasRate ? fsm().texts().format("bossWinRate", win_.win / win_.bet) : "");
}

// A win of 60 on a bet of 10 has a rate of 6 and takes 1.1 seconds. Without a bet the rate counts
// as 0, which gives 1.0.
double FishingWinEffect::jumpTime() const {
  if (win_.collector) return 1.4;
  const double winRate = win_.bet > 0 ? win_.win / win_.bet : 0;
  return winRate < 5 ? 1.0 : winRate < 7 ? 1.1 : 1.2;
}

// Coins and banner both ask here, so they end at the same place.
const Node& FishingWinEffect::destination() const {
  return win_.collector ? win_.collector->coinTarget() : fsm().seat(win_.playerIndex).scoreLabel();
}

void FishingWinEffect::OnCoinJumpOver() {
  if (coins_) coins_->flyTo(destination());
}

void FishingWinEffect::OnCoinMoveOver() {
  if (banner_) TweenAlpha::begin(*banner_, 0, 0.3);
}

void FishingWinEffect::OnShowOut() {
  if (ani_) ani_->play("idle");
}

void FishingWinEffect::OnShowOn() {
  if (!banner_) return;
  // Converted into this node's coordinates, because the node itself stands wherever the win was.
  TweenPosition::begin(*banner_, node().toLocal(destination().worldPosition()), 0.6);
  TweenScale::begin(*banner_, 0.1f, 0.6);
}

void FishingWinEffect::OnWinLabSetEmpty() {
  if (winNumLabel_) winNumLabel_->setText("");
}

void FishingWinEffect::PlayChipSE() { fsm().playGold(); }

void FishingWinEffect::PlayChipSEMuliti(int count) {
  constexpr int mostTicks = 15;
  ticks_.cancel();
  if (count <= 0 || win_.collector) return;
  const auto tick = [this, left = std::min(count, mostTicks) - 1] {
    PlayChipSE();
    PlayChipSEMuliti(left);
  };
  ticks_ = after(0.07, tick, Follow::GameTime);
}

void FishingWinEffect::Recycle(bool isForcedDone) {
  // Pending ticks would otherwise sound on after the effect is back in the pool.
  ticks_.cancel();
  // A collector receives its win even when the end is forced; the number at the seat, which
  // returns the held money, is left out then.
  if (win_.collector) win_.collector->AddWin(win_.win / std::max(win_.collector->factor(), 1));
  else if (!isForcedDone) fsm().winLabels->showNumber(win_);
  fsm().winLabels->Recycle(*this);
  FishingPlayer& seat = fsm().seat(win_.playerIndex);
  seat.setWinEffectCount(seat.winEffectCount() - 1);
}
