/*
 * Rolls four copies of one template reel on random strips of filler symbols. FG_StartRoll only
 * keeps the result; each reel gets its own symbol when SetStopAni is called for it, so a roll has
 * to be started before it can be stopped. Install comes before both, as it makes the strips and
 * reels.
 */
#include "slot/kit/ring/inner_reels.h"

#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/motion/frame_animation.h"
#include "engine/time/random.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/ring/ring_reply.h"

#include <algorithm>

namespace {

constexpr int stripCount = 5, shortestStrip = 20, longestStrip = 49;

}  // namespace

int InnerReels::anyFiller() const { return engine().random().whole(0, roll_.fillerKinds); }

void InnerReels::Install(const RollSettings& roll) {
  roll_ = roll;
  strips_.resize(stripCount);
  for (std::vector<int>& strip : strips_) {
    strip.resize(engine().random().whole(shortestStrip, longestStrip + 1));
    std::ranges::generate(strip, [this] { return anyFiller(); });
  }
  for (int number = 0; number < innerReelCount; ++number) {
    Node& copy = copyOf(*inner_reel_);
    copy.setName("inner_" + std::to_string(number));
    copy.setPosition({middleOf(number, 1), 0});
    copy.show();
    reels_.emplace_back(copy.find("symbols")->add<Reel>())->passing = Reel::forwardsBelow(roll.fillerKinds);
    marks_.emplace_back(*copy.find("mark"));
  }
  reset();
}

float InnerReels::middleOf(int first, int count) const {
  // The result is in units of the template's width. One reel from 0 gives (0 + (1 - 4) / 2) = -1.5
  // widths, and three from 1 give 0.5.
  return (first + (count - innerReelCount) / 2.0f) * inner_reel_->size().x;
}

void InnerReels::reset() {
  for (const auto& reel : reels_) reel->show({anyFiller()}, anyFiller());
  clearMarks();
}

void InnerReels::FG_StartRoll(std::vector<int> result) {
  result_ = std::move(result);
  Random& random = engine().random();
  for (const auto& reel : reels_) {
    // Two reels may draw the same strip. The start stays below the shortest length, 20, so it lies
    // on whichever strip was drawn.
    reel->roll(strips_[random.whole(0, stripCount)], random.whole(0, shortestStrip), roll_.speed);
  }
}

void InnerReels::SetStopAni(int reel) {
  if (reel < innerReelCount) reels_[reel]->stop({result_[reel]}, {roll_.bounce.height, roll_.bounce.seconds});
}

bool InnerReels::isAtRest() const {
  return std::ranges::all_of(reels_, [](const auto& reel) { return reel->isAtRest(); });
}

std::vector<int> InnerReels::symbols() const {
  std::vector<int> shown;
  for (const auto& reel : reels_) shown.push_back(reel->symbolAt(0));
  return shown;
}

void InnerReels::markSymbol(int symbol) {
  clearMarks();
  for (int reel = 0; reel < innerReelCount; ++reel) {
    if (reels_[reel]->symbolAt(0) == symbol) mark(reel);
  }
}

void InnerReels::markRun(int first, int count) {
  clearMarks();
  for (int reel = first; reel < first + count; ++reel) mark(reel);
}

void InnerReels::mark(int reel) {
  marks_[reel]->show();
  // The reel's cell stays covered while the frames play in its place; clearMarks has to undo both.
  // The frames are those of the symbol that the reel shows now, so a mark belongs after the stop.
  reels_[reel]->setCovered(0, true);
  FrameAnimation& frames = *marks_[reel]->find("symbol")->get<FrameAnimation>();
  frames.setPrefix(symbolPicture(reels_[reel]->symbolAt(0)) + "_");
  frames.restart();
  frames.play();
}

void InnerReels::clearMarks() {
  for (const auto& mark : marks_) mark->hide();
  for (const auto& reel : reels_) reel->setCovered(0, false);
}
