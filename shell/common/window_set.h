// Shared windows that are installed and closed together.
#pragma once

#include "shell/common/shared_window.h"
#include "shell/common/window_entry.h"

class WindowSet {
public:
  // Builds the window from its layout. One that can't be built is an error in the log, and stays away.
  void place(const WindowEntry& entry, Node& parent);

  SharedWindow* find(std::string_view name) const;
  void install() const;
  void close() const;
  // Whether one of those is open that count for this holder.
  bool showsOne(WindowEntry::Counts holder) const;

private:
  struct Placed {
    WindowEntry entry;
    Ref<SharedWindow> window;
  };
  std::vector<Placed> windows_;  // in the order of their turns
};
