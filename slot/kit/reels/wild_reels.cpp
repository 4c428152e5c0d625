/*
 * Lays a copy of one wild picture over each reel and shows those that a spin reveals. The copies
 * are made once in `created()` and then only shown or hidden; the fade works on their common node,
 * so they vanish together.
 */
#include "slot/kit/reels/wild_reels.h"

#include "engine/layouts/layout.h"
#include "engine/motion/tweens.h"
#include "slot/kit/round/plate.h"

namespace {

constexpr double fadeSeconds = 0.3;

}  // namespace

void WildReels::describe(ClassTable<WildReels>& table) {
  table.field("wild_reel", &WildReels::wild_reel_).field("reels", &WildReels::reels_);
}

void WildReels::created() {
  const CellGrid grid{node().size(), reels_, 1};
  for (int reel = 0; reel < reels_; ++reel) {
    Node& copy = copyOf(*wild_reel_);
    copy.setName("wild_reel_" + std::to_string(reel));
    copy.setPosition(grid.centreOf(reel));
    copies_.emplace_back(copy);
  }
}

void WildReels::reveal(const std::vector<int>& reels) {
  // Ends a fade that may still run, so its callback can't hide the new reels.
  clear();
  for (const int reel : reels) copies_.at(reel)->show();
  stands_ = !reels.empty();
}

void WildReels::showPart(const std::string& name, bool shown) {
  // The name must belong to a descendant of every copy.
  for (const auto& copy : copies_) copy->findDescendant(name)->setShown(shown);
}

void WildReels::fade() {
  // The reels no longer count as standing from here on, though they are seen until the fade ends.
  stands_ = false;
  TweenAlpha::begin(node(), 0, fadeSeconds).end.code = [this] { clear(); };
}

void WildReels::clear() {
  stands_ = false;
  // Stopped before the alpha is set back, or the tween would go on changing it.
  if (auto* fading = node().get<TweenAlpha>()) fading->stop();
  node().setAlpha(1);
  for (const auto& copy : copies_) copy->hide();
}
