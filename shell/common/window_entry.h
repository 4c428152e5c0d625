// What a room tells of a window that all scenes share, when it names it at its door.
#pragma once

#include <string>

struct WindowEntry {
  // Who takes notice while it is open: `commonAllClose`, `assistCommonAllClose`, both or neither.
  enum class Counts { Common, Assistant, Both, Nowhere };

  std::string name;        // by which everybody asks for it; its node is named so too
  std::string layout;      // in content/common/, with a SharedWindow on its outermost node
  bool assistant = false;  // it belongs to the second set, `AssistCommonManager`
  int installed = 0;       // its turn within its set, from 1 on; 0: it isn't installed with the others
  bool closes = true;      // with the others
  Counts counts = assistant ? Counts::Assistant : Counts::Common;
};
