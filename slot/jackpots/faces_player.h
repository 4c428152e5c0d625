// Turns its node as the top bar stands at the moment when it is shown, and shrinks it to fit an upright screen.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/root/screens.h"

class FacesPlayer : public Component {
public:
  static void describe(ClassTable<FacesPlayer>& table) { table.field("uprightScale", &FacesPlayer::uprightScale_); }

  void shown() override {
    const bool isUpright = topBar() && topBar()->viewType() == TopBar::TYPE::Portrait;
    node().setAngle(isUpright ? 90 : 0);
    node().setScale(isUpright ? uprightScale_ : 1);
  }

private:
  float uprightScale_ = 1;
};
