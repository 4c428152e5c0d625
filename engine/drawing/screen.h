// The window, and how the design fits into it.
//
// A window wider than 16:9 fits the design's height, any other its width; what lies beyond the design is still drawn. The
// window may change its size at any time. Without a display it draws unseen, and only when a picture is asked for.
#pragma once

#include "engine/drawing/picture.h"

class Screen {
public:
  struct Options {
    int width = 1280, height = 720;
    bool unseen = false;       // no window; frames are drawn only for `capture`
    std::string title = "";
  };
  explicit Screen(const Options& options);
  ~Screen();

  Vec2 pixels() const;                    // size of the window
  Vec2 designSize() const;                // how much of the design plane it shows, at least 1280 x 720
  float scale() const;                    // window pixels for one of the design
  Vec2 toDesign(Vec2 windowPixel) const;  // window pixels count from the upper left
  Vec2 toWindow(Vec2 design) const;
  void resize(int width, int height);

  // Draws the stage as it stands and shows it.
  void draw();
  // Draws the stage as it stands into a picture of the window's size.
  Image capture();

private:
  struct Inside;
  std::unique_ptr<Inside> inside_;
};
