// A callback that belongs to the object which waits for it.
//
//   FacebookLib::Login(owned(*this, [this](const std::string& error, const std::string& id) { … }));
//
// Once the owner is gone the callback does nothing, so it may use `this` freely. Requests, downloads and message boxes
// take their owner themselves; this is for all else that calls back later.
#pragma once

#include "engine/base/ref.h"

#include <type_traits>

// An empty function does nothing either.
template <class Function>
auto owned(const Tracked& owner, Function function) {
  return [owner = Ref<const Tracked>(owner), function = std::move(function)](const auto&... arguments) {
    if constexpr (requires { function.operator bool(); }) {
      if (!function) return;
    }
    if (owner) function(arguments...);
  };
}
