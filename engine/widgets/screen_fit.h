// Fits a design into the window: the root of each scene has one, and so has the root of what stays.
//
// By default a window wider than the design fits its height and any other its width, which the screen does for 1280 x
// 720 anyway. A scene can ask for one of the two, or for another size of its design.
#pragma once

#include "engine/layouts/component_class.h"

class ScreenFit : public Component {
public:
  enum class Fit { Screen, Width, Height };

  static void describe(ClassTable<ScreenFit>& table);

  Fit fit() const { return fit_; }
  void setFit(Fit fit);
  Vec2 design() const { return design_; }
  void setDesign(Vec2 size);

  void created() override;

private:
  void apply();

  Fit fit_ = Fit::Screen;
  Vec2 design_{1280, 720};
};

std::span<const char* const> choiceNames(ScreenFit::Fit);
