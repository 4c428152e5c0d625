/*
 * Runs a clip for a waiting routine and works through a queue of acts, up to the cue that the clip
 * calls, or to the last when the clip is over. Each play and stop renews the queue and moves the
 * turn on.
 */
#include "slot/kit/show/show_clips.h"

#include "engine/base/log.h"
#include "engine/motion/timeline.h"

#include <algorithm>

Timeline& ShowClips::timeline() const { return *node().get<Timeline>(); }

Routine ShowClips::play(std::string clip, std::vector<Cue> cues) {
  ++turn_;
  cues_.assign(cues.begin(), cues.end());
  timeline().setSpeed(1);
  timeline().play(clip);
  co_await until([this] { return !timeline().isRunning(); });
  actOn(cues_.size());
}

void ShowClips::stop() {
  ++turn_;
  cues_.clear();
  const bool isCutShort = timeline().isRunning() && timeline().speed() > 0;
  timeline().setSpeed(0);
  if (isCutShort) timeline().play(timeline().clip(), 1);
}

void ShowClips::cue(const std::string& name) {
  const auto found = std::ranges::find(cues_, name, &Cue::name);
  if (found == cues_.end()) return logWarning("the clip \"", timeline().clip(), "\" has no cue \"", name, "\" left");
  actOn(static_cast<std::size_t>(found - cues_.begin()) + 1);
}

void ShowClips::actOn(std::size_t count) {
  // An act may play or stop a clip; the count then belongs to a queue that is gone, and the
  // changed turn ends the loop.
  for (const int turn = turn_; count > 0 && turn == turn_; --count) {
    const Cue due = std::move(cues_.front());
    cues_.pop_front();
    due.act();
  }
}
