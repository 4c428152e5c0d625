/*
 * Carries a time through a clip, writing its tracks to their targets and running its events in
 * order. Playing chooses a clip and enters it at a time; from then on each timeline step hands the
 * frame's time to advance, which makes the calls that fall due and moves the pose along. time_ and
 * next_ together are the place in the clip. since_ marks the frame of a start or stop: a step then
 * waits, and an advance under way sees that a call has changed its run.
 */
#include "engine/motion/timeline.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/time/clock.h"

namespace {

constexpr double sameMoment = 0.001;
constexpr double rounding = 1e-9;  // a sum of frames that falls short by this much must not cost another frame
constexpr int mostCalls = 1000;    // in one frame

// Takes the place of a clip that is not chosen or not found, so that clip_ can be read without a
// check for null.
const Clip noClip;

std::int64_t thisFrame() { return engine().clock().frame(); }

}  // namespace

Timeline::Timeline() : clip_(&noClip) {}

void Timeline::describe(ClassTable<Timeline>& table) {
  table.field("clips", &Timeline::clips_)
      .field("clip", &Timeline::first_)
      .field("speed", &Timeline::layoutSpeed, &Timeline::setLayoutSpeed)
      .field("enabled", &Timeline::layoutEnabled, &Timeline::setLayoutEnabled)
      .field("restartOnShow", &Timeline::restartOnShow_)
      .operation("play", static_cast<void (Timeline::*)(const std::string&)>(&Timeline::play))
      .operation("setSpeed", &Timeline::setSpeed)
      .operation("rebind", &Timeline::rebind);
}

// ---- starting and stopping

void Timeline::created() {
  // A clip that code has played before this point is kept.
  if (name_.empty() && !first_.empty()) play(first_);
}

void Timeline::shown() {
  since_ = thisFrame();
  // A clip entered while inactive has not been posed, so its first pose is written now.
  if (running_ && !posed_) pose();
}

void Timeline::nodeShown() {
  if (restartOnShow_ && !first_.empty()) play(first_);
}

void Timeline::play(const std::string& clip, double from) {
  choose(clip);
  // With a length of 4, a start from 2.25 is at 1 second in a looping clip and at 4 in another.
  enter((clip_->loops ? from - std::floor(from) : std::clamp(from, 0.0, 1.0)) * clip_->length);
}

void Timeline::play(const std::string& clip, const std::string& mark) {
  choose(clip);
  const auto found = clip_->marks.find(mark);
  if (found == clip_->marks.end()) logWarning(node().path(), ": the clip \"", clip, "\" has no mark \"", mark, "\"");
  enter(found == clip_->marks.end() ? 0 : found->second);
}

void Timeline::choose(const std::string& clip) {
  name_ = clip;
  clip_ = clips_.find(clip);
  if (clip_) return;
  logWarning(node().path(), ": there is no clip \"", clip, "\"");
  clip_ = &noClip;
}

void Timeline::enter(double time) {
  // Relies on events sorted by time. In a clip of length 2, a start at 0.5 skips an event at 0.5
  // and begins with one at 0.502, while a start at 0 or 2 includes the events there.
  const bool atAnEnd = time < sameMoment || time > clip_->length - sameMoment;
  const auto& events = clip_->events;
  const auto first = std::find_if(events.begin(), events.end(), [&](const Clip::Event& event) {
    return atAnEnd ? event.time > time - sameMoment : event.time >= time + sameMoment;
  });
  next_ = static_cast<std::size_t>(first - events.begin());
  time_ = time;
  running_ = true;
  since_ = thisFrame();
  posed_.reset();
  if (isActive()) pose();
}

void Timeline::rebind() {
  setSpeed(layoutSpeed_);
  setEnabled(layoutEnabled_);
  // Without a first clip nothing is played, and the old run must not go on.
  running_ = false;
  if (!first_.empty()) play(first_);
}

void Timeline::setSpeed(double speed) {
  if (speed_ == 0 || speed <= 0) since_ = thisFrame();
  // Only the first change in a frame saves the old speed: going from 1 to 2 and then to 3 still
  // leaves 1 for this frame.
  if (speedSince_ != thisFrame()) speedBefore_ = speed_;
  speedSince_ = thisFrame();
  speed_ = std::max(speed, 0.0);
}

double Timeline::share() const { return clip_->length > 0 ? time_ / clip_->length : running_ ? 0 : 1; }

// ---- moving

void Timeline::timelineStep() {
  if (!running_ || speed_ == 0 || since_ == thisFrame()) return;
  advance(engine().clock().frameTime() * (speedSince_ == thisFrame() ? speedBefore_ : speed_));
}

void Timeline::advance(double seconds) {
  const Clip& clip = *clip_;
  int calls = 0;
  double until = time_ + seconds;
  for (;;) {
    if (!callUntil(std::min(until, clip.length), calls)) return;
    if (until + rounding < clip.length) return moveTo(until);
    if (!clip.loops) break;
    // With no calls to make, all loops are skipped at once.
    if (clip.events.empty()) return moveTo(std::fmod(until, clip.length));
    until = std::max(until - clip.length, 0.0);
    time_ = 0;
    next_ = 0;
  }
  moveTo(clip.length);
  // Cleared before the event, because a listener may play a clip, which sets it again.
  running_ = false;
  ended(name_);
}

// False when a call has stopped this run or begun another.
bool Timeline::callUntil(double time, int& calls) {
  const auto& events = clip_->events;
  while (next_ < events.size() && events[next_].time <= time + rounding) {
    // The count runs over all loops of one advance, so a very short loop with events cannot hold
    // up the frame.
    if (++calls > mostCalls) {
      logError(node().path(), ": the clip \"", name_, "\" made more than ", mostCalls,
               " calls in one frame and was stopped");
      running_ = false;
      return false;
    }
    // next_ moves on before the call: a timeline stopped by it resumes behind it, and a new place
    // set by the call is not overwritten.
    const Clip::Event& event = events[next_++];
    moveTo(std::max(time_, event.time));
    call(event);
    if (since_ == thisFrame() || !isActive()) return false;
  }
  return true;
}

void Timeline::call(const Clip::Event& event) const {
  try {
    event.action.run();
  } catch (const std::exception& error) {
    logError(node().path(), ": in the clip \"", name_, "\" the call of \"", event.action.operation, "\" at ",
             event.time, " failed: ", error.what());
  }
}

void Timeline::moveTo(double time) {
  time_ = time;
  // Events that share a moment write the tracks once.
  if (posed_ != time) pose();
}

void Timeline::pose() {
  posed_ = time_;
  for (const Clip::Track& track : clip_->tracks) track.write(time_);
}
