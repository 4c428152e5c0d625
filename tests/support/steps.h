// For tests that wait for another thread.
#pragma once

#include <chrono>
#include <functional>
#include <thread>

// Calls `step` until `done` holds; false after a minute.
inline bool stepUntil(const std::function<bool()>& done, const std::function<void()>& step) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
  while (!done()) {
    if (std::chrono::steady_clock::now() > end) return false;
    step();
    std::this_thread::sleep_for(std::chrono::microseconds(100));  // so that the test's clock can't outrun the other
  }
  return true;
}
