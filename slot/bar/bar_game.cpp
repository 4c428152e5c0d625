/*
 * Looks up count-up times and clips by sound level; a level past the end gets the last entry.
 */
#include "slot/bar/bar_game.h"

#include <algorithm>

double BarGame::takeTime(int level) const {
  if (take_time.empty()) return 0;
  return take_time[std::min<std::size_t>(std::max(level, 0), take_time.size() - 1)];
}

SoundPtr BarGame::takeClip(int level) const {
  if (level < 0 || take_clip.empty()) return nullptr;
  return take_clip[std::min<std::size_t>(level, take_clip.size() - 1)];
}
