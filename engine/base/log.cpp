/*
 * Prints a message as its level allows, then hands it to the registered listeners. They enter a
 * shared list when constructed and leave it when destroyed. One mutex guards the list and stays
 * held during the calls, so threads take turns.
 */
#include "engine/base/log.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <vector>

namespace {

std::atomic<bool> printing = false;

// Recursive, since a listener may log in turn.
std::recursive_mutex& listenersMutex() {
  static std::recursive_mutex mutex;
  return mutex;
}
std::vector<LogListener*>& listeners() {
  static std::vector<LogListener*> list;
  return list;
}

}  // namespace

void logMessage(LogLevel level, const std::string& text) {
  static const char* const names[] = {"", "warning: ", "error: "};
  if (level != LogLevel::Info || printing) std::fprintf(stderr, "%s%s\n", names[static_cast<int>(level)], text.c_str());
  std::lock_guard lock(listenersMutex());
  // A copy, since a listener that creates another one would invalidate the loop's iterators.
  const auto now = listeners();
  for (LogListener* listener : now) listener->hear_(level, text);
}

void setLogPrinting(bool on) { printing = on; }

LogListener::LogListener(Hear hear) : hear_(std::move(hear)) {
  std::lock_guard lock(listenersMutex());
  listeners().push_back(this);
}

LogListener::~LogListener() {
  std::lock_guard lock(listenersMutex());
  std::erase(listeners(), this);
}
