// The areas on which the player bets, and their lights.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

// One area: a touch area with a light, and the spots on which chips lie.
class BetArea : public Component {
public:
  static void describe(ClassTable<BetArea>& table);

  Ref<Node> light;  // its tween is the blinking
  Ref<Node> ownSpot;
  std::vector<Ref<Node>> otherSpots;
};

class PayBoard : public Component {
public:
  static void describe(ClassTable<PayBoard>& table) { table.field("areas", &PayBoard::areas_); }

  int areaCount() const { return static_cast<int>(areas_.size()); }
  BetArea* area(int number) const;  // null for a number that the board lacks

  // Puts all lights out; the areas take taps or not.
  void resetArea(bool open);
  void showWinArea(const std::vector<int>& winAreas, bool blinks);

  Hook<void(int area)> clickPayAreaEvent;

  void created() override;

private:
  std::vector<Ref<BetArea>> areas_;
};
