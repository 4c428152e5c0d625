/*
 * Keeps actions from other threads in a queue under a lock and runs the oldest whenever the engine
 * calls in.
 */
#include "session/socket/main_queue.h"

#include "engine/base/log.h"
#include "engine/engine.h"

SocketHandler::SocketHandler() {
  engine().messages.add(*this, [this] { runOne(); });
}

void SocketHandler::EnqueueMainThread(std::function<void()> action) {
  std::lock_guard lock(mutex_);
  actionQueue_.push(std::move(action));
}

void SocketHandler::Dispose() {
  std::lock_guard lock(mutex_);
  actionQueue_ = {};
}

void SocketHandler::runOne() {
  std::function<void()> action;
  {
    // The lock ends before the action runs, since an action that calls `EnqueueMainThread` would
    // otherwise deadlock on it.
    std::lock_guard lock(mutex_);
    if (actionQueue_.empty()) return;
    action = std::move(actionQueue_.front());
    actionQueue_.pop();
  }
  try {
    action();
  } catch (const std::exception& error) {
    logError("an answer could not be handled: ", error.what());
  }
}
