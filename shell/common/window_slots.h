// The places of shared windows, as a table of their holder tells them. A place stays empty until its window is built.
#pragma once

#include <span>

#include "shell/common/shared_window.h"

template <class Holder>
struct WindowSlot {
  const char* name;  // of the window's node
  Ref<SharedWindow> Holder::*window;
  int installed;  // its turn, from 1 on; 0: it isn't installed with the others
  bool closes;    // with the others, in the order of the table
  bool counts;    // as open, for whoever must not act while a window is open
};

template <class Holder>
void describeSlots(ClassTable<Holder>& table, std::span<const WindowSlot<Holder>> slots) {
  for (const auto& slot : slots) table.field(slot.name, slot.window);
}

template <class Holder>
void installWindows(const Holder& holder, std::span<const WindowSlot<Holder>> slots) {
  for (int turn = 1; turn <= std::ssize(slots); ++turn) {
    for (const auto& slot : slots) {
      if (slot.installed == turn && holder.*slot.window) (holder.*slot.window)->Install();
    }
  }
}

template <class Holder>
void closeWindows(const Holder& holder, std::span<const WindowSlot<Holder>> slots) {
  for (const auto& slot : slots) {
    if (slot.closes && holder.*slot.window) (holder.*slot.window)->Close();
  }
}

template <class Holder>
bool allWindowsClosed(const Holder& holder, std::span<const WindowSlot<Holder>> slots) {
  return std::none_of(slots.begin(), slots.end(), [&holder](const auto& slot) {
    return slot.counts && holder.*slot.window && (holder.*slot.window)->isShowing();
  });
}
