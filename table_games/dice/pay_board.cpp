/*
 * Joins bet areas to their numbers, which are their positions in the list: taps are reported by
 * number, and winning numbers light the areas.
 */
#include "table_games/dice/pay_board.h"

#include "engine/motion/tweens.h"
#include "engine/widgets/touch_area.h"

void BetArea::describe(ClassTable<BetArea>& table) {
  table.field("light", &BetArea::light).field("ownSpot", &BetArea::ownSpot).field("otherSpots", &BetArea::otherSpots);
}

void PayBoard::created() {
  for (int number = 0; number < areaCount(); ++number) {
    area(number)->node().get<TouchArea>()->click.code = [this, number] { clickPayAreaEvent(number); };
  }
}

BetArea* PayBoard::area(int number) const {
  return number >= 0 && number < areaCount() ? areas_[static_cast<std::size_t>(number)].get() : nullptr;
}

void PayBoard::resetArea(bool open) {
  for (const Ref<BetArea>& one : areas_) {
    one->light->hide();
    one->node().get<TouchArea>()->setEnabled(open);
  }
}

void PayBoard::showWinArea(const std::vector<int>& winAreas, bool blinks) {
  for (const int number : winAreas) {
    const BetArea* won = area(number);
    // A winning number that the board lacks is skipped.
    if (!won) continue;
    won->light->show();
    auto& blinking = *won->light->get<TweenAlpha>();
    // Restarting lets a repeated call begin the blinking anew; with `blinks` false the tween is
    // then switched off and the light just stays shown.
    blinking.restart();
    blinking.setEnabled(blinks);
  }
}
