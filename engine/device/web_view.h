// A web page inside the client's window, where the platform has such a view. It lies above all that the client draws.
//
// The class itself is the desktop's, which can't show pages and does nothing.
#pragma once

#include "engine/base/event.h"
#include "engine/base/geometry.h"

#include <string>

class WebView {
public:
  virtual ~WebView() = default;

  virtual bool canShowPages() const { return false; }

  virtual void setFrame(Rect /*windowPixels*/) {}  // counted from the upper left
  virtual void load(const std::string& /*address*/) {}
  virtual void show(float /*fadeSeconds*/) {}
  virtual void hide(float /*fadeSeconds*/) {}
  virtual void setTakesBackKey(bool /*takes*/) {}
  virtual void setOpensLinksInBrowser(bool /*opens*/) {}

  Hook<void()> pageFinished;
};
