#include "shell/animation/ani_controller.h"

#include "shell/ui/small_components.h"

void AniController::describe(ClassTable<AniController>& table) {
  table.field("ani_sprAnis", &AniController::ani_sprAnis_)
      .field("change", &AniController::change_)
      .field("playAudio", &AniController::playAudio_)
      .field("audio", &AniController::audio_)
      .field("finalSpr", &AniController::finalSpr_)
      .field("restartDelay", &AniController::restartDelay)
      .field("firstCycleUnseen", &AniController::firstCycleUnseen)
      .field("end", &AniController::end)
      .operation("InitLion", &AniController::InitLion)
      .operation("Open", &AniController::Open);
}

void AniController::InitLion() {
  waiting_.cancel();
  isPlayAudio_ = true;
  for (const auto& stage : ani_sprAnis_) {
    UIWidgetExtension::SetVisible(stage->node(), stage == ani_sprAnis_.front());
    stage->setEnabled(false);
    stage->RebuildSpriteList();
    stage->ResetToBeginning();
  }
  if (finalSpr_) UIWidgetExtension::MinAlpha(*finalSpr_);
}

void AniController::Open() { playStage(0); }

void AniController::playStage(std::size_t stage) {
  nowTargetIDX_ = stage;
  if (stage >= ani_sprAnis_.size()) return finish();
  UISpriteAnimation& animation = *ani_sprAnis_[stage];
  animation.onPlayFinish = [this, stage] { leaveStage(stage); };
  animation.onChangeSprite = [this, stage](int, const std::string& picture) {
    if (stage == 0 && picture >= playAudio_ && std::exchange(isPlayAudio_, false) && audio_) audio_->play();
    if (stage >= change_.size() || picture >= change_[stage]) leaveStage(stage);
  };
  UIWidgetExtension::SetVisible(animation.node(), hasRunOnce_ || !firstCycleUnseen);
  animation.ResetToBeginning();
  animation.setEnabled(true);
  if (animation.frames().size() < 2 && !repeats) leaveStage(stage);  // it can't move
}

void AniController::leaveStage(std::size_t stage) {
  if (stage != nowTargetIDX_) return;  // it runs on below the next
  if (repeats) {
    ani_sprAnis_[stage]->setEnabled(false);
    UIWidgetExtension::MinAlpha(ani_sprAnis_[stage]->node());
  }
  playStage(stage + 1);
}

void AniController::finish() {
  hasRunOnce_ = true;
  if (repeats) {
    const auto again = [this] { InitLion(), Open(); };
    if (restartDelay <= 0) return again();
    waiting_ = after(restartDelay, again);
    return;
  }
  waiting_ = after(1.8, [this] {
    if (finalSpr_) UIWidgetExtension::MaxAlpha(*finalSpr_);
    waiting_ = after(0.2, [this] { end(); });
  });
}
