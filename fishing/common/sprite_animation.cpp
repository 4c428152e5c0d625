/*
 * Plays named ranges of one picture list by handing the base animation a shorter list each time.
 * `PlayName` sets the list, rate, passes and end behaviour before it restarts, and the base class
 * does the playing. When a clip with an end is over, `tellEnd` passes its name on to the listener.
 */
#include "fishing/common/sprite_animation.h"

#include <algorithm>

void UISpriteAnimationClip::describe(RecordTable<UISpriteAnimationClip>& table) {
  using Clip = UISpriteAnimationClip;
  table.member("name", &Clip::name).member("start", &Clip::start).member("end", &Clip::end);
  table.member("fps", &Clip::fps).member("loop", &Clip::loop);
}

void UISpriteAnimationMKII::describe(ClassTable<UISpriteAnimationMKII>& table) {
  table.base<FrameAnimation>()
      .field("clips", &UISpriteAnimationMKII::clips_)
      .field("playOnStart", &UISpriteAnimationMKII::playOnStart_)
      .field("keepOnEnd", &UISpriteAnimationMKII::keepOnEnd_);
}

bool UISpriteAnimationMKII::PlayName(const std::string& name) {
  pause();
  // `setList` below replaces the base's pictures, so the full list is saved before the first clip
  // cuts it down.
  if (all_.empty()) all_ = frames();
  const auto clip = std::ranges::find(clips_, name, &UISpriteAnimationClip::name);
  if (clip == clips_.end()) return false;
  const int count = static_cast<int>(all_.size());
  // `end` is inclusive, hence the + 1. Of 8 pictures, a clip from 4 to 20 gives first = 4 and last
  // = 8, so pictures 4 to 7.
  const int first = std::clamp(clip->start, 0, count), last = std::clamp(clip->end + 1, first, count);
  clipName_ = name;
  setList(Frames(all_.begin() + first, all_.begin() + last));
  rate = clip->fps;
  passes = clip->loop ? 0 : 1;
  atEnd = keepOnEnd_ ? AtEnd::Hold : AtEnd::First;
  restart();
  play();
  return true;
}

void UISpriteAnimationMKII::PlayFirst() {
  if (!clips_.empty()) PlayName(clips_.front().name);
}

void UISpriteAnimationMKII::shown() {
  if (playOnStart_) PlayFirst();
}

void UISpriteAnimationMKII::tellEnd() {
  // 0 passes stands for a looping clip, which reports no end.
  if (passes == 0) return;
  FrameAnimation::tellEnd();
  // A copy is handed over, because a listener that plays another clip overwrites `clipName_`
  // during the call.
  onFinish(std::string(clipName_));
}
