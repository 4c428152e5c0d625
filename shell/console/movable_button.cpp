#include "shell/console/movable_button.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/widgets/touches.h"

void MovableButton::touchBegan(const Touch& touch) {
  Button::touchBegan(touch);
  grip_ = toOwn(touch.at);
}

void MovableButton::touchMoved(const Touch& touch) {
  Button::touchMoved(touch);
  if (!touch.dragged) return;
  const Vec2 room = (engine().screen().designSize() - node().size()) * 0.5f;
  const Vec2 from = node().placement().origin.flat(), to = from + toOwn(touch.at) - grip_;
  const Vec2 inside{std::clamp(to.x, -room.x, room.x), std::clamp(to.y, -room.y, room.y)};
  node().setPosition(node().position() + Vec3(inside - from));
}
