/*
 * Collects log lines from all threads, shows them a portion at a time and writes them to files.
 * The listener fills heard_ under the mutex; takeHeard() moves that into logs_ through
 * HandleLog(), and count_ gives each line its number. While the console is open, step() hands the
 * lines that pass the filter to lines_, with from_ and to_ as the bounds of what it has looked at.
 * Another filter or width starts this over through refill().
 */
#include "shell/console/log_console.h"

#include "engine/engine.h"
#include "engine/text/format.h"
#include "engine/time/clock.h"
#include "engine/widgets/button.h"
#include "shell/console/log_lines.h"

#include <cstring>
#include <fstream>

namespace {

constexpr int linesInAFrame = 100;

}  // namespace

void LogConsole::describe(ClassTable<LogConsole>& table) {
  table.field("opened", &LogConsole::opened_)
      .field("open_btn", &LogConsole::open_btn_)
      .field("clear_btn", &LogConsole::clear_btn_)
      .field("save_btn", &LogConsole::save_btn_)
      .field("close_btn", &LogConsole::close_btn_)
      .field("filters", &LogConsole::filters_)
      .field("lines", &LogConsole::lines_);
}

void LogConsole::created() {
  engine().messages.add(*this, [this] { takeHeard(); });
  open_btn_->click.code = [this] { setOpen(true); };
  close_btn_->click.code = [this] { setOpen(false); };
  clear_btn_->click.code = [this] { Clear(); };
  save_btn_->click.code = [this] { Save(); };
  // The layout has to list the buttons in the order of Filter: number 2 sets Warning.
  for (std::size_t i = 0; i < filters_.size(); ++i)
    filters_[i]->click.code = [this, filter = static_cast<Filter>(i)] { setFilter(filter); };
  setFilter(filter_);
}

// ---- collecting

void LogConsole::takeHeard() {
  std::vector<std::pair<Kind, std::string>> heard;
  {
    // The lock covers only the swap. If HandleLog() ran under it, a line logged on the way would
    // make the listener lock the same mutex again.
    const std::lock_guard lock(mutex_);
    heard.swap(heard_);
  }
  for (const auto& [type, text] : heard) HandleLog(text, "", type);
}

void LogConsole::HandleLog(const std::string& log, const std::string&, Kind type) {
  logs_.push_back(made(log, type));
  if (logs_.size() > most) logs_.pop_front();
  // Never goes back, not even when old lines drop out: with 10,000 lines kept and a count of
  // 10,005, the front one has number 5.
  ++count_;
}

void LogConsole::Clear() {
  // Lines still waiting in heard_ would otherwise turn up after the clearing.
  takeHeard();
  logs_.clear();
}

std::string LogConsole::now(const char* pattern) {
  const Clock& clock = engine().clock();
  return formatTime(clock.calendarTime() + clock.utcOffset(), pattern);
}

// ---- showing

void LogConsole::setOpen(bool open) {
  onOpen(open);
  open_ = open;
  open_btn_->node().setShown(!open);
  opened_->setShown(open);
}

void LogConsole::setFilter(Filter filter) {
  filter_ = filter;
  for (std::size_t i = 0; i < filters_.size(); ++i) mark(*filters_[i], i == static_cast<std::size_t>(filter));
  refill();
}

void LogConsole::mark(const Button& button, bool chosen) { button.node().find("chosen")->setShown(chosen); }

void LogConsole::refill() {
  lines_->clear();
  // An empty range behind the newest line: step() goes forward from to_ and back from from_.
  from_ = to_ = count_;
}

bool LogConsole::passes(const Log& log) const {
  switch (filter_) {
    case Filter::All: return true;
    case Filter::Log: return log.type == Kind::Log;
    case Filter::Warning: return log.type == Kind::Warning;
    case Filter::Error: return isError(log.type);
  }
  return false;
}

void LogConsole::show(std::size_t number, bool atFront) {
  // The newest line has number count_ - 1. With 3 lines kept of 10, number 8 is at 3 - (10 - 8) =
  // 1.
  const Log& log = logs_[logs_.size() - (count_ - number)];
  if (passes(log)) lines_->add(number, shownText(log), log.type, atFront);
}

// Many lines take a few frames: first the new ones, then back from there.
void LogConsole::step() {
  if (!open_ || lines_->isHeld()) return;
  if (!lines_->fits()) refill();
  const std::size_t first = count_ - std::min(logs_.size(), max_view);
  lines_->dropBefore(first);
  // After a Clear() or a flood of lines the range can lie before first, where logs_ may no longer
  // have the lines.
  to_ = std::max(to_, first);
  from_ = std::max(from_, first);
  int left = linesInAFrame;
  // Both loops share one allowance: 30 new lines leave 70 for older ones. Lines that the filter
  // rejects use it up too.
  for (; left > 0 && to_ < count_; --left) show(to_++, false);
  for (; left > 0 && from_ > first; --left) show(--from_, true);
}

// ---- saving

void LogConsole::Save() {
  takeHeard();
  const std::filesystem::path folder = engine().dataFolder() / now("yyyy-MM-dd_hh-mm-ss");
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  if (error) return logError("the log can't be saved in ", folder.string(), ": ", error.message());

  const std::pair<const char*, std::vector<Kind>> files[] = {
      {"log.txt", {Kind::Log}},
      {"warning.txt", {Kind::Warning}},
      {"error.txt", {Kind::Error, Kind::Assert, Kind::Exception}}};
  bool isWhole = true;
  for (const auto& [name, kinds] : files) {
    // Keeps an older error from being reported as the reason for this file.
    errno = 0;
    std::ofstream file(folder / name);
    for (const Log& log : logs_) {
      if (std::ranges::find(kinds, log.type) != kinds.end()) file << log.value << '\n';
    }
    // Closing writes out what is still buffered, so a failure there is seen by the check below.
    file.close();
    if (file) continue;
    isWhole = false;
    logError((folder / name).string(), " can't be written: ", std::strerror(errno));
  }
  if (isWhole) saved(folder.string());
}
