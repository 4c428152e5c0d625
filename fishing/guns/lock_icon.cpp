/*
 * Shows what lock-on is aimed at: a fish with its payout, a question mark before a kind is chosen,
 * the last picture in grey while none of that kind is there, or the idle look.
 */
#include "fishing/guns/lock_icon.h"

#include <algorithm>

#include "engine/motion/frame_animation.h"
#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "fishing/fish/fishing_fish.h"
#include "fishing/scene/fishing_scene_manager.h"

void FishingLockIcon::describe(ClassTable<FishingLockIcon>& table) {
  table.field("outlineIcon", &FishingLockIcon::outlineIcon_)
      .field("outlineAni", &FishingLockIcon::outlineAni_)
      .field("fishIcon", &FishingLockIcon::fishIcon_)
      .field("activeAni", &FishingLockIcon::activeAni_)
      .field("rateLabel", &FishingLockIcon::rateLabel_)
      .field("idleLook", &FishingLockIcon::idleLook_);
}

void FishingLockIcon::SetFish(int kind, const FishingFish* fish) {
  outlineAni_->pause();
  outlineIcon_->setPicture("GF_Zicon_countdown_001");
  idleLook_->hide();
  if (fish) return showPicture(fish->kind.name, payoutText(*fish));
  if (kind == -1) return showPicture("question_mark", "");
  // The picture stays from the last fish; `showPicture` takes the grey off again.
  fishIcon_->setColour({0.5f, 0.5f, 0.5f});
  activeAni_->stop();
  // Undoes whatever scale `activeAni_` was stopped at.
  fishIcon_->node().setScale(1);
}

void FishingLockIcon::showPicture(const std::string& name, const std::string& rate) {
  constexpr float largestSide = 75;
  Node& icon = fishIcon_->node();
  fishIcon_->setPicture(name);
  fishIcon_->setColour({});
  fishIcon_->fit();
  // Scales the longer side to 75: 150 by 50 becomes 75 by 25. The 1 prevents a division by zero.
  icon.setSize(icon.size() * (largestSide / std::max({icon.size().x, icon.size().y, 1.0f})));
  icon.show();
  rateLabel_->setText(rate);
  activeAni_->play();
}

std::string FishingLockIcon::payoutText(const FishingFish& fish) const {
  const FishPayoutInfo* row = fsm().game.payoutOf(fish.kind.name);
  return row ? fsm().payoutText(*row) : "";
}

void FishingLockIcon::SetToDefault() {
  outlineAni_->play();
  idleLook_->show();
  fishIcon_->node().hide();
  rateLabel_->setText("");
}
