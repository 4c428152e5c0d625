#include "slot/kit/ring/inner_reels.h"

#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/motion/frame_animation.h"
#include "engine/time/random.h"
#include "slot/kit/reel.h"
#include "slot/kit/ring/ring_reply.h"

#include <algorithm>

namespace {

constexpr int stripCount = 5, shortestStrip = 20, longestStrip = 49;

}  // namespace

int InnerReels::anyFiller() const { return engine().random().whole(0, roll_.fillerKinds); }

void InnerReels::Install(const GameSettings::Roll& roll) {
  roll_ = roll;
  strips_.resize(stripCount);
  for (std::vector<int>& strip : strips_) {
    strip.resize(engine().random().whole(shortestStrip, longestStrip + 1));
    std::ranges::generate(strip, [this] { return anyFiller(); });
  }
  for (int number = 0; number < innerReelCount; ++number) {
    Node& copy = copyOf(*inner_reel_);
    copy.setName("inner_" + std::to_string(number));
    copy.setPosition({(number - (innerReelCount - 1) / 2.0f) * copy.size().x, 0});
    copy.show();
    reels_.emplace_back(copy.find("symbols")->add<Reel>())->passing = Reel::forwardsBelow(roll.fillerKinds);
    marks_.emplace_back(*copy.find("mark"));
  }
  reset();
}

void InnerReels::reset() {
  for (const auto& reel : reels_) reel->show({anyFiller()}, anyFiller());
  clearMarks();
}

void InnerReels::FG_StartRoll(std::vector<int> result) {
  result_ = std::move(result);
  Random& random = engine().random();
  for (const auto& reel : reels_) {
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

void InnerReels::mark(std::optional<int> symbol) {
  for (int number = 0; number < innerReelCount; ++number) {
    const int shown = reels_[number]->symbolAt(0);
    if (symbol && symbol != shown) continue;
    marks_[number]->show();
    reels_[number]->setCovered(0, true);
    FrameAnimation& frames = *marks_[number]->find("symbol")->get<FrameAnimation>();
    frames.setPrefix(symbolPicture(shown) + "_");
    frames.restart();
    frames.play();
  }
}

void InnerReels::clearMarks() {
  for (const auto& mark : marks_) mark->hide();
  for (const auto& reel : reels_) reel->setCovered(0, false);
}
