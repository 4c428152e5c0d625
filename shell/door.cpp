/*
 * Enters services and windows in the global tables. A window whose name is already known throws
 * before the list is changed.
 */
#include "shell/door.h"

#include "shell/root/global.h"

#include <stdexcept>

void registerService(const std::string& row, ServiceTable::Make make) { global().services.fill(row, std::move(make)); }

void registerWindow(WindowEntry window) {
  std::vector<WindowEntry>& known = global().windows;
  if (std::ranges::count(known, window.name, &WindowEntry::name) > 0) {
    throw std::logic_error("there are two windows named \"" + window.name + "\"");
  }
  known.push_back(std::move(window));
}
