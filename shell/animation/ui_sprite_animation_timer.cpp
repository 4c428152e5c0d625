/*
 * Turns the list of segments into one flat list of pictures with trigger times, counted from the
 * start of a pass, and plays it in fixed steps. started() builds that list and closes it with an
 * end mark; fixedStep() adds up the time and shows the next entry once its time has come, one at
 * most in a step.
 */
#include "shell/animation/ui_sprite_animation_timer.h"

#include "engine/time/clock.h"

void SAT_PlayInfo::describe(RecordTable<SAT_PlayInfo>& table) {
  table.member("duration", &SAT_PlayInfo::duration)
      .member("spriteBegin", &SAT_PlayInfo::spriteBegin)
      .member("spriteEnd", &SAT_PlayInfo::spriteEnd)
      .member("beginTime", &SAT_PlayInfo::beginTime)
      .member("playCount", &SAT_PlayInfo::playCount);
}

void UISpriteAnimationTimer::describe(ClassTable<UISpriteAnimationTimer>& table) {
  table.base<UISpriteAnimation>().field("PlayInfoList", &UISpriteAnimationTimer::PlayInfoList);
}

void UISpriteAnimationTimer::started() {
  UISpriteAnimation::started();
  double sum = 0;
  for (const SAT_PlayInfo& info : PlayInfoList) {
    addActions(info, sum);
    sum += info.duration;
  }
  // The end mark repeats the last picture at the total time, so that this picture keeps its full
  // share before the pass ends.
  if (!PlayActionList_.empty()) PlayActionList_.push_back({PlayActionList_.back().spriteIndex, sum});
  Pause();
  after(0, [this] { Play(); });
}

void UISpriteAnimationTimer::addActions(const SAT_PlayInfo& info, double begin) {
  const int pictures = std::max(info.spriteEnd - info.spriteBegin + 1, 1);
  const int actions = pictures * (pictures > 1 ? std::max(info.playCount, 1) : 1);
  // Pictures 0 to 5 played 3 times in 1.2 seconds give 18 actions, one every 0.067 seconds. A
  // beginTime is taken off before the division and so is left over for the last picture.
  const double step = (info.duration - info.beginTime) / actions;
  for (int i = 0; i < actions; ++i) PlayActionList_.push_back({info.spriteBegin + i % pictures, begin + step * i});
}

void UISpriteAnimationTimer::fixedStep() {
  if (!isPlaying() || frames().size() < 2 || PlayActionList_.empty()) {
    // After a pause the script starts from its first entry again instead of going on where it was.
    FirstActive_ = true;
    return;
  }
  if (std::exchange(FirstActive_, false)) {
    PlayIndex_ = 0;
    PlayTime_ = 0;
    showAction();
  }
  PlayTime_ += Clock::fixedStep;
  constexpr double rounding = 1e-9;  // must not cost a step
  if (PlayActionList_[PlayIndex_].triggerTime > PlayTime_ + rounding) return;
  showAction();
  if (++PlayIndex_ < PlayActionList_.size()) return;
  // What the pass ran over is kept for the next one, so that repeated passes don't drift.
  PlayTime_ -= PlayActionList_.back().triggerTime;
  PlayIndex_ = 0;
  if (passes == 1) Pause();
}

void UISpriteAnimationTimer::showAction() {
  const int last = static_cast<int>(frames().size()) - 1;
  const int place = std::min(PlayActionList_[PlayIndex_].spriteIndex, last);
  show(place < 0 ? Frame() : frames()[static_cast<std::size_t>(place)]);
}
