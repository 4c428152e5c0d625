// Messages for the people who build and run the client.
//
// Every message goes to the standard error stream (information only when `setLogPrinting` is on) and to the listeners,
// which may be called from any thread. Never log a password, a token or a guest code.
#pragma once

#include <functional>
#include <sstream>
#include <string>

enum class LogLevel { Info, Warning, Error };

void logMessage(LogLevel level, const std::string& text);

// Joins its arguments to one text and logs it: logWarning("no picture named ", name).
template <class... Parts>
std::string joined(const Parts&... parts) {
  std::ostringstream text;
  (text << ... << parts);
  return text.str();
}
template <class... Parts> void logInfo(const Parts&... parts) { logMessage(LogLevel::Info, joined(parts...)); }
template <class... Parts> void logWarning(const Parts&... parts) { logMessage(LogLevel::Warning, joined(parts...)); }
template <class... Parts> void logError(const Parts&... parts) { logMessage(LogLevel::Error, joined(parts...)); }

// Whether information is printed too; off at first. Warnings and errors always are.
void setLogPrinting(bool on);

// Hears every message, printed or not, for as long as it lives. Used by the on-screen console and by tests.
class LogListener {
public:
  using Hear = std::function<void(LogLevel, const std::string&)>;
  explicit LogListener(Hear hear);
  ~LogListener();
  LogListener(const LogListener&) = delete;
  LogListener& operator=(const LogListener&) = delete;

private:
  friend void logMessage(LogLevel, const std::string&);
  Hear hear_;
};
