/*
 * Scales its node so that the design fits the window by width, by height or by the smaller of both
 * ratios. Creation, both setters and each resize of the screen end in the same calculation.
 */
#include "engine/widgets/screen_fit.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"

std::span<const char* const> choiceNames(ScreenFit::Fit) {
  static constexpr const char* names[] = {"screen", "width", "height"};
  return names;
}

void ScreenFit::describe(ClassTable<ScreenFit>& table) {
  table.field("fit", &ScreenFit::fit, &ScreenFit::setFit).field("design", &ScreenFit::design, &ScreenFit::setDesign);
}

void ScreenFit::created() {
  engine().screen().resized.add(*this, [this] { apply(); });
  apply();
}

void ScreenFit::setFit(Fit fit) {
  fit_ = fit;
  apply();
}

void ScreenFit::setDesign(Vec2 size) {
  if (size.x <= 0 || size.y <= 0) return;
  design_ = size;
  apply();
}

void ScreenFit::apply() {
  const Screen& screen = engine().screen();
  const Vec2 window = screen.pixels();
  const float width = window.x / design_.x, height = window.y / design_.y;
  const float scale = fit_ == Fit::Width ? width : fit_ == Fit::Height ? height : std::min(width, height);
  // A window of 1600 x 720 gives ratios of 1.25 and 1 for the default design, so Screen takes 1.
  // Dividing by the screen's own scale keeps that from counting twice.
  node().setScale(scale / screen.scale());
}
