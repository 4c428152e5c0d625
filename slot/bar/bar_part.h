// What the parts of the control bar have in common: they sit on its node or below it, and reach each other through it.
#pragma once

#include "engine/layouts/component_class.h"

class SlotButtonController;

class BarPart : public Component {
public:
  static SlotButtonController& barOf(const Component& part);
  // Whether the game is shown upright on a turned screen.
  static bool isUpright();
  // A short message that doesn't hold up the game, turned as the game is.
  static void prompt(const std::string& text);
  // In the value format of this game and room.
  static std::string money(double amount);

protected:
  SlotButtonController& bar() const { return barOf(*this); }
};
