// The log on the screen: shows what the program has logged, over everything else, and saves it to files.
//
// A console collects from the moment it exists, seen or not, also what other threads log and what is not printed. Closed
// it is a small window that can be dragged out of the way. It stands on the layout "log_console", on any screen:
//
//   <include file="log_console"><TimedDebugConsole/></include>
//
// The two consoles to choose from are in debug_console.h; here is what they share.
#pragma once

#include <deque>
#include <mutex>

#include "engine/base/event.h"
#include "engine/base/log.h"
#include "engine/layouts/component_class.h"

class Button;
class LogLines;

class LogConsole : public Component {
public:
  // A failed assertion and an exception come from code that hands its lines over itself.
  enum class Kind { Error, Assert, Warning, Log, Exception };
  struct Log {
    std::string value;
    std::string time;  // empty where it is a part of the value
    Kind type = Kind::Log;
  };
  enum class Filter { All, Log, Warning, Error };

  static constexpr std::size_t most = 10'000;     // lines that are kept, the newest
  static constexpr std::size_t max_view = 1'000;  // of them are looked at for the screen

  static void describe(ClassTable<LogConsole>& table);

  // The oldest first.
  const std::deque<Log>& logs() const { return logs_; }
  void HandleLog(const std::string& log, const std::string& stackTrace, Kind type);
  void Clear();
  // Writes log.txt, warning.txt and error.txt into a new folder in that of the client's data.
  void Save();

  bool open() const { return open_; }
  void setOpen(bool open);
  Event<bool> onOpen;  // is told before it happens
  void setFilter(Filter filter);

  void created() override;
  void step() override;

protected:
  // ---- what sets the consoles apart
  virtual Log made(const std::string& message, Kind type) const = 0;
  virtual std::string shownText(const Log& log) const { return log.value; }
  virtual bool isError(Kind type) const = 0;  // as the filter sees it
  virtual void saved(const std::string& /*folder*/) {}

  // The device's time.
  static std::string now(const char* pattern);
  // Writes all that is shown anew.
  void refill();
  static void mark(const Button& button, bool chosen);

private:
  void takeHeard();
  bool passes(const Log& log) const;
  void show(std::size_t number, bool atFront);

  Ref<Node> opened_;
  Ref<Button> open_btn_, clear_btn_, save_btn_, close_btn_;
  std::vector<Ref<Button>> filters_;
  Ref<LogLines> lines_;

  std::deque<Log> logs_;
  std::size_t count_ = 0;         // of all lines there ever were: the number of the next one
  std::size_t from_ = 0, to_ = 0;  // the lines with these numbers have been looked at for the screen
  Filter filter_ = Filter::All;
  bool open_ = false;

  // Filled by whatever thread logs; the main thread takes it over in each frame.
  std::mutex mutex_;
  std::vector<std::pair<Kind, std::string>> heard_;
  LogListener listener_{[this](LogLevel level, const std::string& text) {
    constexpr Kind kinds[] = {Kind::Log, Kind::Warning, Kind::Error};
    const std::lock_guard lock(mutex_);
    heard_.emplace_back(kinds[static_cast<int>(level)], text);
  }};
};
