// What a room can announce at its door (store/store.cpp), one line each:
//
//   registerService<Store>("Store");                                     // a model: fills its row in every session
//   registerComponent<BuyUI>("BuyUI");                                   // for layouts
//   registerWindow({.name = "store", .layout = "store", .installed = 2});  // a window that all scenes share
//
// A name that is taken already throws std::logic_error, which stops the start.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/facade/service_table.h"
#include "shell/common/window_entry.h"

// The rows stand in session/facade/service_table.cpp.
void registerService(const std::string& row, ServiceTable::Make make);

// For a service that is made of the session alone.
template <class T>
void registerService(const std::string& row) {
  registerService(row, [](QOR& qor) { return std::make_unique<T>(qor); });
}

void registerWindow(WindowEntry window);
