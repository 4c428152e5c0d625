// Plays clips: the show of a round, a reel that turns, a window that opens. Games wait for the calls that clips make.
//
// `play` starts a clip and puts its first pose in place; no call is ever made inside of it. Time moves from the next
// frame on, and each frame makes all calls whose moments it passes, in order, over several loops if need be, with all
// tracks standing where they belong at that moment. A call may play another clip or the same one again, which drops what
// would have followed. It may also stop, disable or hide the timeline, which later goes on right behind that call.
//
// A clip that does not loop holds its last pose and reports its end. Hidden or disabled, a timeline stands still and
// writes nothing, so that code may place the same nodes.
#pragma once

#include "engine/base/event.h"
#include "engine/motion/clip.h"

class Timeline : public Component {
public:
  Timeline();
  static void describe(ClassTable<Timeline>& table);

  // Starts a clip from a share of its length, or from one of its marks. A looping clip takes the fraction of the share,
  // another one takes 1 for all above. A start at 0 or at the clip's end makes the calls of that very moment; any other
  // makes only those behind it. An unknown clip ends in the next frame.
  void play(const std::string& clip) { play(clip, 0); }
  void play(const std::string& clip, double from);
  void play(const std::string& clip, const std::string& mark);
  // Plays the layout's first clip, with the layout's speed, enabled if the layout says so.
  void rebind();

  const std::string& clip() const { return name_; }
  double share() const;                       // of the clip's length
  bool isRunning() const { return running_; }  // false once a clip that does not loop has ended

  // Stays when another clip is played. 0 stops at once; a later speed goes on right there with the next frame.
  double speed() const { return speed_; }
  void setSpeed(double speed);

  Event<const std::string&> ended;  // the clip that has ended, after its last calls; never for one that was replaced

  void created() override;
  void shown() override;
  void nodeShown() override;
  void timelineStep() override;

private:
  double layoutSpeed() const { return layoutSpeed_; }
  void setLayoutSpeed(double speed) { setSpeed(layoutSpeed_ = speed); }
  bool layoutEnabled() const { return layoutEnabled_; }
  void setLayoutEnabled(bool enabled) { setEnabled(layoutEnabled_ = enabled); }

  void choose(const std::string& clip);
  void enter(double time);
  void advance(double seconds);
  bool callUntil(double time, int& calls);
  void call(const Clip::Event& event) const;
  void moveTo(double time);
  void pose();

  // What the layout says
  Clips clips_;
  std::string first_;
  double layoutSpeed_ = 1;
  bool layoutEnabled_ = true;
  bool restartOnShow_ = false;

  std::string name_;
  const Clip* clip_;
  bool running_ = false;
  double time_ = 0;              // The place in a clip is a time
  std::size_t next_ = 0;         // and the next event, since several may share a moment.
  std::optional<double> posed_;  // the time at which the tracks stand
  double speed_ = 1, speedBefore_ = 1;
  std::int64_t speedSince_ = 0;  // the frame in which the speed changed: that frame still has the old one
  std::int64_t since_ = 0;       // the frame in which it was last started or stopped: nothing more happens in it
};
