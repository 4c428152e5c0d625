// The social login. There is none on the desktop: it is prepared at once, and offers nothing.
#pragma once

#include <functional>

struct FacebookLib {
  static void Init(const std::function<void()>& callback) { callback(); }
};
