// The window, and how the design fits into it.
//
// A window wider than 16:9 fits the design's height, any other its width; what lies beyond the design is still drawn.
// The window may change its size at any time. Without `open` there is no window: everything runs as usual, and a frame
// is drawn, unseen, only when `capture` asks for it. That needs no display.
#pragma once

#include "engine/base/event.h"
#include "engine/base/geometry.h"
#include "engine/drawing/drawing_order.h"
#include "engine/drawing/image.h"

class Screen {
public:
  Screen();
  ~Screen();

  // Opens the window. False, with a message, when there is no display or it can't draw.
  bool open(const std::string& title, int width, int height);

  Vec2 pixels() const { return pixels_; }  // size of the window
  Vec2 designSize() const;                 // how much of the design plane it shows, at least 1280 x 720
  float scale() const;                     // window pixels for one of the design
  Vec2 toDesign(Vec2 windowPixel) const;   // window pixels count from the upper left
  Vec2 toWindow(Vec2 design) const;

  // The window has another size now; unseen, this sets the size of what is drawn.
  void resize(int width, int height);
  Event<> resized;

  // In place of a phone that is held upright: the window stands on its short side, and shows all a quarter turn
  // clockwise. Pixels and pictures here stay unturned; only the two functions below speak of the turned window.
  void setUpright(bool upright);
  bool isUpright() const { return isUpright_; }
  void windowResized(int width, int height);
  Vec2 unturned(Vec2 pixelOfWindow) const;

  DrawingOrder& order() { return order_; }

  // Draws the stage as it stands and shows it in the window, if there is one.
  void draw();
  // Draws the stage as it stands into a picture of the window's size.
  Image capture();

private:
  struct Inside;
  bool start(bool unseen, const std::string& title);
  void paint(bool upright);

  bool isUpright_ = false;
  Vec2 pixels_{1280, 720};
  std::uint32_t looks_ = 1;  // counts up when every widget has to be built anew
  DrawingOrder order_;
  std::unique_ptr<Inside> inside_;
};
