// A slot game that only reports: each spin plays a list of seconds to wait and what follows them. A stop request goes on
// at the next AFTER_ROLL or AFTER_ANI. All that passes between it and the bar is written into `trace`.
#pragma once

#include "engine/nodes/node.h"
#include "slot/bar/slot_button_controller.h"
#include "tests/support/bar_names.h"

class ScriptedGame : public Component, public SpinReader {
public:
  struct Step {
    double wait;
    BarState state = BarState::NONE;
    std::function<void(RoundReport&)> change = {};  // it holds for the reports that follow
    void (ScriptedGame::*call)() = nullptr;         // in place of a report
  };
  using Steps = std::vector<Step>;

  Steps steps;
  std::string trace;
  int spins = 0;

  void install(SlotButtonController& bar, BarSetup setup) {
    bar_ = bar;
    setup.game_data = this;
    bar.InstallObj(node(), std::move(setup));
    BarGame& game = bar.game;
    game.OnSpin = [this](int) { begin(); };
    game.OnStop = [this](const StopRequest& stop) { skip(stop.stopType); };
    game.OnTake = [this] { answer("OnTake", BarState::CAN_SKIP_TAKE); };
    game.SetStateFinish = [this] { answer("SetStateFinish", BarState::FINISH); };
    game.OnFinish = [this] { answer("OnFinish", BarState::IDLE); };
    game.OnInfo = [this](InfoRequest request, BarState, const BarGame::Next& next) {
      note("OnInfo(" + std::to_string(static_cast<int>(request)) + ")");
      if (next) next();
    };
  }

  void note(const std::string& what) { trace += (trace.empty() ? "" : " ") + what; }
  void report(BarState state) {
    note(nameOf(state));
    report_.state = state;
    bar_->Notify(report_);
  }

  void finishWithoutWin() { bar_->NoWinSetStateFinish(); }
  void draw() {
    waiting_.cancel();
    bar_->secondSpin("10100", [this](int, const JSON&) {
      note("drawn");
      goOnAt(next_);
    });
  }

  void spinCallBack(const JSON&, std::function<void()> next) override { next(); }
  void InitMainData(double, const JSON&, std::function<void()> next) override { next(); }

private:
  void begin() {
    ++spins;
    note("OnSpin");
    report_ = {};
    goOnAt(0);
  }

  void goOnAt(std::size_t place) {
    next_ = place;
    waiting_.cancel();
    if (place < steps.size()) waiting_ = after(steps[place].wait, [this] { play(); });
  }

  // Its own state comes first, since the bar may answer inside the report.
  void play() {
    const Step step = steps[next_];
    goOnAt(next_ + 1);
    if (step.change) step.change(report_);
    if (step.call) (this->*step.call)();
    else report(step.state);
  }

  void skip(StopType type) {
    note("OnStop(" + nameOf(type) + ")");
    const auto ends = [](const Step& step) { return nameOf(step.state).starts_with("AFTER_"); };
    while (next_ < steps.size() && !ends(steps[next_])) ++next_;
    if (next_ < steps.size()) play();
  }

  void answer(const std::string& call, BarState state) {
    note(call);
    report(state);
  }

  Ref<SlotButtonController> bar_;
  RoundReport report_;
  std::size_t next_ = 0;
  Call waiting_;
};
