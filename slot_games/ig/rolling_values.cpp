/*
 * Places labels anew at each `anchorStep`, on the coins of reels that still move. The labels are
 * kept and reused, so their number grows to the most ever needed at once.
 */
#include "slot_games/ig/rolling_values.h"

#include "engine/layouts/layout.h"
#include "engine/text/label.h"
#include "slot/kit/reels/reel_set.h"
#include "slot_games/ig/coin_plate.h"

void IG_RollingValues::describe(ClassTable<IG_RollingValues>& table) {
  table.field("reels", &IG_RollingValues::reels_).field("value", &IG_RollingValues::value_);
}

void IG_RollingValues::open(std::string text) {
  text_ = std::move(text);
  node().show();
}

Node& IG_RollingValues::label(std::size_t place) {
  // `place` may be at most one past the last label, which holds because the caller counts up from
  // 0.
  if (place == labels_.size()) labels_.emplace_back(copyOf(*value_));
  labels_[place]->get<Label>()->setText(text_);
  labels_[place]->show();
  return *labels_[place];
}

// None is written where it would reach over the edge of the window.
void IG_RollingValues::anchorStep() {
  const float reach = (node().size().y - value_->size().y) / 2;
  std::size_t used = 0;
  for (int number = 0; number < ig::reels; ++number) {
    const Reel& reel = reels_->reel(number);
    for (int row = -1; !reel.isAtRest() && row < reel.rows(); ++row) {
      // With height 300, three rows and offset 0, row 0 lies at 100, row 1 at 0, and row -1, just
      // above the window, at 200.
      const auto y = static_cast<float>(node().size().y * (0.5 - (row + 0.5 + reel.offset()) / reel.rows()));
      if (ig::isCoin(reel.symbolAt(row)) && std::abs(y) <= reach) label(used++).setPosition({reel.node().x(), y});
    }
  }
  // Hides what an earlier step showed and this one did not need.
  for (; used < labels_.size(); ++used) labels_[used]->hide();
}
