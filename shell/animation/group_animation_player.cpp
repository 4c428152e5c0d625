#include "shell/animation/group_animation_player.h"

#include "shell/ui/small_components.h"

GroupAnimationPlayer::GroupAnimationPlayer() {
  rate = 0;
  fits = true;
  setPlaying(false);
}

void GroupAnimationPlayer::describe(ClassTable<GroupAnimationPlayer>& table) {
  table.base<FrameAnimation>()
      .field("framesPerSecond", &GroupAnimationPlayer::framesPerSecond)
      .operation("Play", &GroupAnimationPlayer::Play)
      .operation("Pause", &GroupAnimationPlayer::Pause)
      .operation("ResetToBeginning", &GroupAnimationPlayer::ResetToBeginning)
      .operation("Close", &GroupAnimationPlayer::Close)
      .operation("HideAll", &GroupAnimationPlayer::HideAll);
}

void GroupAnimationPlayer::created() {
  if (sprites.empty()) {
    for (const Node* child : node().children()) {
      if (Sprite* sprite = child->get<Sprite>()) sprites.push_back(sprite);
    }
  }
  FrameAnimation::created();
}

void GroupAnimationPlayer::step() {
  if (framesPerSecond > 0) FrameAnimation::step();
}

void GroupAnimationPlayer::ResetToBeginning() {
  ResetRate(framesPerSecond);
  restart();
}

void GroupAnimationPlayer::Close() {
  for (int i = 0; i < spriteCount(); ++i) closeSprite(i);
  Pause();
}

void GroupAnimationPlayer::HideAll() {
  for (int i = 0; i < spriteCount(); ++i) spriteAlpha(i, UIWidgetExtension::minAlphaNum);
  Pause();
}

void GroupAnimationPlayer::SetSpriteName(const std::vector<std::string>& pictures) {
  Frames list = frames();
  for (std::size_t i = 0; i < std::min(list.size(), pictures.size()); ++i) list[i].picture = pictures[i];
  setList(std::move(list));
}

void GroupAnimationPlayer::tellEnd() {
  FrameAnimation::tellEnd();
  next();
}

Node* GroupAnimationPlayer::nodeOf(int i) const {
  const auto place = static_cast<std::size_t>(i);
  return place < sprites.size() && sprites[place] ? &sprites[place]->node() : nullptr;
}
