// Hands work that finished on another thread to the main thread.
//
// The engine's frame runs one action, the oldest; so an action that enqueues another never meets it in the same frame.
// An exception is logged and costs only its own action.
#pragma once

#include "engine/base/ref.h"

#include <functional>
#include <mutex>
#include <queue>

class SocketHandler : public Tracked {
public:
  SocketHandler();

  // From any thread, for as long as this object lives.
  void EnqueueMainThread(std::function<void()> action);
  // Forgets what is still waiting.
  void Dispose();

private:
  void runOne();

  std::mutex mutex_;
  std::queue<std::function<void()>> actionQueue_;
};
