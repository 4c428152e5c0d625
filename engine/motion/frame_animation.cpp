/*
 * Plays a list of pictures on one or more sprites. Time from step or fixedStep gathers in move,
 * which calls advance for each picture due; with Steps::Calls, advance is called from outside. At
 * the end of the list advance goes through endPass, which starts the next pass or finishes.
 * Listeners called on the way may pause, restart or change the animation, so state is checked
 * again after the end call, and starts_ tells whether it was started anew.
 */
#include "engine/motion/frame_animation.h"

#include "engine/drawing/picture_field.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/time/clock.h"

std::span<const char* const> choiceNames(FrameAnimation::Steps) {
  static constexpr const char* names[] = {"frames", "fixed", "calls"};
  return names;
}

std::span<const char* const> choiceNames(FrameAnimation::AtEnd) {
  static constexpr const char* names[] = {"hold", "first", "hide"};
  return names;
}

void FrameAnimation::Frame::describe(RecordTable<Frame>& table) {
  table.member("atlas", &Frame::atlas).member("picture", &Frame::picture);
}

using Frame = FrameAnimation::Frame;
bool FieldCodec<Frame>::read(const DataValue& data, Frame& into, const FieldScope& scope) {
  if (data.element) return readFields(&into, RecordTable<Frame>::of(), *data.element, scope);
  into.picture = *data.text;
  return true;
}

void FrameAnimation::describe(ClassTable<FrameAnimation>& table) {
  table.field("sprites", &FrameAnimation::sprites)
      .field("prefix", &FrameAnimation::prefix, &FrameAnimation::setPrefix)
      .field("pictures", &FrameAnimation::list, &FrameAnimation::setList)
      .field("rate", &FrameAnimation::rate)
      .field("restartAt", &FrameAnimation::restartAt)
      .field("passes", &FrameAnimation::passes)
      .field("atEnd", &FrameAnimation::atEnd)
      .field("fits", &FrameAnimation::fits)
      .field("steps", &FrameAnimation::steps)
      .field("playing", &FrameAnimation::isPlaying, &FrameAnimation::setPlaying)
      .field("restartOnShow", &FrameAnimation::restartOnShow)
      .field("end", &FrameAnimation::end)
      .field("endsFirst", &FrameAnimation::endsFirst)
      .operation("play", &FrameAnimation::play)
      .operation("pause", &FrameAnimation::pause)
      .operation("restart", &FrameAnimation::restart)
      .operation("advance", &FrameAnimation::advance);
}

// ---- pictures

void FrameAnimation::setPrefix(std::string prefix) {
  // The same prefix keeps a list that was set, but the pictures are still looked up again.
  if (prefix != prefix_) list_.reset();
  prefix_ = std::move(prefix);
  frames_.reset();
}

void FrameAnimation::setList(std::optional<Frames> list) {
  list_ = std::move(list);
  frames_.reset();
}

// The reference lasts until the prefix or the list is set again, so code that calls listeners must
// copy what it needs.
const FrameAnimation::Frames& FrameAnimation::frames() {
  if (!frames_) frames_ = findFrames();
  return *frames_;
}

FrameAnimation::Frames FrameAnimation::findFrames() const {
  if (list_) return *list_;
  // Only the first sprite's atlas is searched, though the pictures then go to all sprites.
  const AtlasPtr atlas = !sprites.empty() && sprites[0] ? sprites[0]->atlas() : nullptr;
  if (prefix_.empty() && !atlas) return {};
  auto names = engine().pictures().names(prefix_, node().bundle(), atlas);
  // Nobody has drawn them yet. Two tiles with names stand in, so that the end still comes.
  if (names.empty()) names = {prefix_ + "0", prefix_ + "1"};
  Frames found;
  for (std::string& name : names) found.push_back({nullptr, std::move(name)});
  return found;
}

void FrameAnimation::show(const Frame& frame) {
  for (const Ref<Sprite>& sprite : sprites) {
    if (!sprite) continue;
    // A frame without an atlas leaves each sprite the one it has.
    if (frame.atlas && frame.atlas != sprite->atlas()) sprite->setAtlas(frame.atlas);
    sprite->setPicture(frame.picture);
    if (fits) sprite->fit();
  }
}

// ---- starting and stopping

void FrameAnimation::created() {
  if (sprites.empty()) {
    if (Sprite* own = node().get<Sprite>()) sprites = {own};
  }
  if (playing_ && !frames().empty()) show(frames().front());
}

// Also sets a paused animation going.
void FrameAnimation::nodeShown() {
  if (!restartOnShow) return;
  restart();
  play();
}

void FrameAnimation::setPlaying(bool playing) {
  playing_ = playing;
  // Counts even if it was playing already, so that a `play` in the end call is noticed by endPass.
  if (playing) ++starts_;
}

void FrameAnimation::restart() {
  index_ = pass_ = 0;
  gathered_ = 0;
  if (playing_) ++starts_;
  showFirst();
}

void FrameAnimation::showFirst() { show(frames().empty() ? Frame() : frames().front()); }

// ---- moving

void FrameAnimation::step() {
  if (steps == Steps::Frames) move(engine().clock().frameTime());
}

void FrameAnimation::fixedStep() {
  if (steps == Steps::Fixed) move(Clock::fixedStep);
}

// Goes on by as many pictures as the time covers: at a rate of 10, 0.25 seconds pass two and leave
// 0.05. At rate 0 the gathered time is cleared, which makes one picture a step. Rate and state are
// read anew in each round, since listeners may change them.
void FrameAnimation::move(double seconds) {
  if (!playing_ || frames().size() < 2) return;
  gathered_ += seconds;
  const auto length = [&] { return rate > 0 ? 1 / rate : 0; };
  while (playing_ && isActive() && length() < gathered_) {
    gathered_ = length() > 0 ? gathered_ - length() : 0;
    advance();
  }
}

void FrameAnimation::advance() {
  if (!playing_ || frames().size() < 2) return;
  if (++index_ >= static_cast<int>(frames().size())) endPass();
  // After the last pass this returns before anything is shown, so what finish has left in view
  // stays.
  if (!playing_ || !isAlive() || frames().empty()) return;
  index_ = std::min(index_, static_cast<int>(frames().size()) - 1);  // the end call may have left fewer pictures
  // A copy, since showing or reporting it may lead to a change of the list.
  const Frame frame = frames()[static_cast<std::size_t>(index_)];
  show(frame);
  tellPassed(index_, frame.picture);
}

void FrameAnimation::endPass() {
  // With 2 passes the first end counts 1 and goes on, the second counts 2 and stops. Without a
  // limit nothing is counted.
  const bool goesOn = passes <= 0 || ++pass_ < passes;
  const int startsBefore = starts_;
  if (endsFirst) tellEnd();
  const int last = std::max(static_cast<int>(frames().size()) - 1, 0);
  // With five pictures, a restartAt of 9 is held at 4.
  if (index_ > 0) index_ = goesOn ? std::clamp(restartAt, 0, last) : 0;  // else the end call has started it over
  // Must come before the later tellEnd: a start made by that call would otherwise be undone here.
  // A start made by the earlier one shows in starts_ and prevents the finish.
  if (!goesOn && starts_ == startsBefore) finish();
  if (!endsFirst) tellEnd();
}

void FrameAnimation::finish() {
  // Clearing the counters lets a later `play` run all its passes again, and ends the loop in move.
  playing_ = false;
  pass_ = 0;
  gathered_ = 0;
  if (atEnd == AtEnd::First) showFirst();
  if (atEnd == AtEnd::Hide) show(Frame());
}
