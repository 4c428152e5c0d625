// Plays the clips of a machine's shows for routines that wait for them.
//
//   std::vector<ShowClips::Cue> cues{{"Black 0", darken}, {"Change 1", changeLook}};
//   co_await clips.play("freeIn", std::move(cues));
//
// A clip only times the cues: `<event at="0.4" call="ShowClips.cue(Change 1)"/>`. They happen once each and in order,
// and what the clip has not called by its end happens then. So no clip can hold up a round, not even a missing one.
#pragma once

#include "engine/layouts/component_class.h"

#include <deque>

class Timeline;

class ShowClips : public Component {
public:
  struct Cue {
    std::string name;
    std::function<void()> act;
  };
  static void describe(ClassTable<ShowClips>& table) { table.operation("cue", &ShowClips::cue); }

  Routine play(std::string clip) { return play(std::move(clip), std::vector<Cue>()); }
  Routine play(std::string clip, std::vector<Cue> cues);
  // The clip takes its last pose, so that nothing stays where a shake or a flight has just put it, and its cues are
  // dropped. Whoever waits for it must be stopped as well.
  void stop();

private:
  Timeline& timeline() const;
  void cue(const std::string& name);
  void actOn(std::size_t count);

  std::deque<Cue> cues_;
  int turn_ = 0;  // counts each play and stop, since a cue may cause either
};
