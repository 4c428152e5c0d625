/*
 * Holds the windows of one set, sorted by their turn, so that installing is a plain walk from
 * front to back. `place` loads each from its layout and keeps it only if it carries a
 * SharedWindow; the other methods work on what was kept.
 */
#include "shell/common/window_set.h"

#include "engine/base/log.h"
#include "engine/layouts/layout.h"

void WindowSet::place(const WindowEntry& entry, Node& parent) {
  Node& node = loadLayout(parent, entry.layout);
  node.setName(entry.name);
  SharedWindow* window = node.get<SharedWindow>();
  if (!window) {
    logError("the window \"", entry.name, "\" is missing: there is no layout \"", entry.layout, "\" that holds it");
    return node.destroy();
  }
  // The new window goes before the first one with a higher turn, so equal turns keep the order in
  // which they were placed. Adding turn 1 to 0, 3 gives 0, 1, 3.
  const auto isLater = [&](const Placed& one) { return one.entry.installed > entry.installed; };
  windows_.insert(std::ranges::find_if(windows_, isLater), {entry, window});
}

SharedWindow* WindowSet::find(std::string_view name) const {
  const auto found = std::ranges::find_if(windows_, [&](const Placed& one) { return one.entry.name == name; });
  return found == windows_.end() ? nullptr : found->window.get();
}

void WindowSet::install() const {
  for (const auto& [entry, window] : windows_) {
    if (entry.installed > 0 && window) window->Install();
  }
}

void WindowSet::close() const {
  for (const auto& [entry, window] : windows_) {
    if (entry.closes && window) window->Close();
  }
}

bool WindowSet::showsOne(WindowEntry::Counts holder) const {
  return std::ranges::any_of(windows_, [holder](const Placed& one) {
    const bool counts = one.entry.counts == holder || one.entry.counts == WindowEntry::Counts::Both;
    return counts && one.window && one.window->isShowing();
  });
}
