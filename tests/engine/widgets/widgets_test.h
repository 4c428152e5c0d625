// What the tests of widgets share: an engine, and a hand that touches points of the design.
#pragma once

#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "engine/widgets/touches.h"

#include <gmock/gmock.h>

struct WidgetsTest : testing::Test {
  Engine engine;
  Node& scene = engine.stage().scene();
  Touches& touches = engine.touches();
  std::vector<std::string> heard;
  std::vector<std::string> taken() { return std::exchange(heard, {}); }

  static Node& place(Node& below, const std::string& name, Vec2 at, Vec2 size) {
    Node& node = below.add(name);
    node.setPosition(at);
    node.setSize(size);
    return node;
  }
  // A touch area that notes its clicks.
  template <class Area> Area& add(Node& below, const std::string& name, Vec2 at, Vec2 size) {
    Area& area = place(below, name, at, size).add<Area>();
    area.click.code = [this, name] { heard.push_back(name); };
    return area;
  }

  static Vec2 pixel(Vec2 design) { return {design.x + 640, 360 - design.y}; }
  void press(Vec2 at) { touches.press(0, pixel(at)); }
  void move(Vec2 to) { touches.move(0, pixel(to)); }
  void release(Vec2 at) { touches.release(0, pixel(at)); }
  void tap(Vec2 at) {
    press(at);
    release(at);
    frame();
  }
  // Moves evenly, one step a frame, and leaves the finger down.
  void drag(Vec2 from, Vec2 to, int frames) {
    press(from);
    for (int i = 1; i <= frames; ++i) {
      move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
      frame();
    }
  }
  void frame(double seconds = 1.0 / 60) { engine.frame(seconds); }
  void wait(double seconds) {
    for (; seconds > 0; seconds -= 1.0 / 60) frame();
  }
};
