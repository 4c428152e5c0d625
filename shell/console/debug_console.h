// The two consoles that can be placed on a screen.
#pragma once

#include "shell/console/log_console.h"

// Each line carries its time inside the text.
namespace plain_console {

class DebugConsole : public LogConsole {
public:
  static void describe(ClassTable<DebugConsole>& table) { table.base<LogConsole>(); }

protected:
  Log made(const std::string& message, Kind type) const override {
    return {now("MM-dd hh:mm:ss") + " # " + message, "", type};
  }
  bool isError(Kind type) const override { return type == Kind::Error || type == Kind::Exception; }
};

}  // namespace plain_console

// Keeps the time apart. A switch shows or hides it, and the device remembers the choice.
namespace timed_console {

class DebugConsole : public LogConsole {
public:
  static void describe(ClassTable<DebugConsole>& table);

  bool showtime() const { return showtime_; }
  void setShowtime(bool show);

  void created() override;

protected:
  Log made(const std::string& message, Kind type) const override { return {message, now("hh:mm:ss"), type}; }
  std::string shownText(const Log& log) const override {
    return showtime_ ? log.time + " : " + log.value : log.value;
  }
  bool isError(Kind type) const override { return type != Kind::Log && type != Kind::Warning; }
  void saved(const std::string& folder) override { logInfo("File Save ", folder); }

private:
  Ref<Button> time_btn_;
  bool showtime_ = true;
};

}  // namespace timed_console
