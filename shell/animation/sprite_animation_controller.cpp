#include "shell/animation/sprite_animation_controller.h"

#include "engine/text/format.h"
#include "shell/ui/small_components.h"

void SpriteAnimationController::describe(ClassTable<SpriteAnimationController>& table) {
  table.field("animator", &SpriteAnimationController::animator_)
      .field("aniName", &SpriteAnimationController::aniName_)
      .field("spriteName", &SpriteAnimationController::spriteName_)
      .field("freeSpriteName", &SpriteAnimationController::freeSpriteName_)
      .field("sprites", &SpriteAnimationController::sprites_)
      .field("buttom_spr", &SpriteAnimationController::buttom_spr_)
      .field("finalIDX", &SpriteAnimationController::finalIDX_)
      .field("stopIDX", &SpriteAnimationController::stopIDX_)
      .operation("SetSpriteName", &SpriteAnimationController::SetSpriteName)
      .operation("StopAni", &SpriteAnimationController::StopAni);
}

void SpriteAnimationController::PlayAni(std::vector<int> open, int data_idx) {
  myOpen_ = std::move(open);
  dataIdx_ = data_idx;
  for (std::size_t cell = 0; cell < std::min(sprites_.size(), myOpen_.size()); ++cell) {
    if (myOpen_[cell] >= 0) UIWidgetExtension::MaxAlpha(sprites_[cell]->node());
  }
  showFrame(0);
  nowIDX_ = addIDX_ = 0;
  isPlay_ = true;
  animator_->setSpeed(1);
  animator_->play(aniName_);
}

void SpriteAnimationController::SetSpriteName() {
  if (!isPlay_) return;
  if (addIDX_ > stopIDX_) return StopAni();
  nowIDX_ = std::min(nowIDX_, finalIDX_);
  showFrame(nowIDX_++);
  ++addIDX_;
}

void SpriteAnimationController::StopAni() {
  isPlay_ = false;
  animator_->setSpeed(0);
  for (const auto& list : {sprites_, buttom_spr_}) {
    for (const Ref<Sprite>& sprite : list) UIWidgetExtension::MinAlpha(sprite->node());
  }
}

void SpriteAnimationController::showFrame(int number) {
  const auto& names = dataIdx_ < 1 ? spriteName_ : freeSpriteName_;
  for (std::size_t cell = 0; cell < std::min(sprites_.size(), myOpen_.size()); ++cell) {
    const auto symbol = static_cast<std::size_t>(myOpen_[cell]);  // none is larger than any
    if (symbol < names.size()) sprites_[cell]->setPicture(formatText(names[symbol], number));
  }
}
