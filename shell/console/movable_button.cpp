/*
 * Lets the button follow the finger. touchBegan() stores where the finger holds it, and
 * touchMoved() shifts the node by how far the finger has left that grip.
 */
#include "shell/console/movable_button.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/widgets/touches.h"

// From the middle of the button, however much a pressed one gives way.
Vec2 MovableButton::reach(const Touch& touch) const {
  const Vec2 own = toOwn(touch.at);
  return {own.x * node().scale().x, own.y * node().scale().y};
}

void MovableButton::touchBegan(const Touch& touch) {
  Button::touchBegan(touch);
  grip_ = reach(touch);
}

void MovableButton::touchMoved(const Touch& touch) {
  Button::touchMoved(touch);
  if (!touch.dragged) return;
  // How far the middle may be from that of the screen: a button 100 wide on a screen of 1,000 gets
  // from -450 to 450.
  const Vec2 room = (engine().screen().designSize() - node().size()) * 0.5f;
  const Vec2 from = node().placement().origin.flat(), to = from + reach(touch) - grip_;
  const Vec2 inside{std::clamp(to.x, -room.x, room.x), std::clamp(to.y, -room.y, room.y)};
  node().setPosition(node().position() + Vec3(inside - from));
}
