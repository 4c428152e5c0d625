// The second set of windows that all scenes share. Its node holds them together, so that a window which opens another
// can hide them all for a while. They are asked for like all others, through `common().window`.
#pragma once

#include "shell/common/window_set.h"

class AssistCommonManager : public Component {
public:
  void Install() {
    windows.install();
    node().show();
  }
  void closeAll() const { windows.close(); }
  bool assistCommonAllClose() const { return !windows.showsOne(WindowEntry::Counts::Assistant); }

  WindowSet windows;
};
