// A window that has a turn in the lobby's greeting. However it closes, the greeting goes on, and only once.
#pragma once

#include <utility>

#include "shell/common/greeter.h"
#include "shell/windows/window_base.h"

class GreetingWindow : public WindowBase, public Greeter {
public:
  // Their buttons lie in the same places, so a second press on the window before must not count for this one.
  void Open() override {
    constexpr double secondsOfADoublePress = 0.25;
    Node& shield = *window->find("box/shield");
    shield.show();
    after(secondsOfADoublePress, [&shield] { shield.hide(); });
    WindowBase::Open();
  }
  void Close() override {
    WindowBase::Close();
    doCloseEvent();
  }

protected:
  void keep(Next next) { closeEvent_ = std::move(next); }
  void doCloseEvent() {
    if (const Next next = std::exchange(closeEvent_, nullptr)) next();
  }

private:
  Next closeEvent_;
};
