// Turns its node to the player while an upright game is played. Inside something that is turned already it does
// nothing.
//
// Turned, the node shrinks to its "uprightScale", and further if its child "box" is still wider than the screen. A wide
// window can take a narrower shape first: see UprightShape.
#pragma once

#include "engine/layouts/component_class.h"

class FacesPlayer : public Component {
public:
  static void describe(ClassTable<FacesPlayer>& table);

  void shown() override { followScreen(); }
  void step() override { followScreen(); }

private:
  void followScreen();
  float fittingScale() const;

  float uprightScale_ = 1;
  float scale_ = 1;
  bool isTurned_ = false;
};
