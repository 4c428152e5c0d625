// A slot game that only reports: each spin plays a list of [seconds to wait, record]. A stop request goes on at the
// next AFTER_ROLL or AFTER_ANI. All that passes between it and the bar is written into `trace`.
#pragma once

#include "engine/nodes/node.h"
#include "slot/bar/slot_button_controller.h"

class ScriptedGame : public Component, public SpinReader {
public:
  struct Step {
    double wait;
    std::string state;
    JSON keys = {};  // they stay in the record for the reports that follow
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
    game.OnStop = [this](const JSON& stop) { skip(stop["stopType"].str()); };
    game.OnTake = [this] { answer("OnTake", "CAN_SKIP_TAKE"); };
    game.SetStateFinish = [this] { answer("SetStateFinish", "FINISH"); };
    game.OnFinish = [this] { answer("OnFinish", "IDLE"); };
    game.OnInfo = [this](InfoRequest request, BarState, const BarGame::Next& next) {
      note("OnInfo(" + std::to_string(static_cast<int>(request)) + ")");
      if (next) next();
    };
  }

  void note(const std::string& what) { trace += (trace.empty() ? "" : " ") + what; }
  void report(const std::string& state) {
    note(state);
    record_.Set("state", state);
    bar_->Notify(record_);
  }

  void spinCallBack(const JSON&, std::function<void()> next) override { next(); }
  void InitMainData(double, const JSON&, std::function<void()> next) override { next(); }

private:
  void begin() {
    ++spins;
    note("OnSpin");
    record_ = JSON{{"slotType", "NORMAL"}};
    goOnAt(0);
  }

  void goOnAt(std::size_t place) {
    next_ = place;
    waiting_.cancel();
    if (place < steps.size()) waiting_ = after(steps[place].wait, [this] { play(); });
  }

  // Its own state comes first, since the bar may answer inside the report. Two "states" are calls instead.
  void play() {
    const Step step = steps[next_];
    goOnAt(next_ + 1);
    for (const auto& [key, value] : step.keys) record_.Set(key, value);
    if (step.state == "NoWinSetStateFinish") bar_->NoWinSetStateFinish();
    else if (step.state == "secondSpin") draw();
    else report(step.state);
  }

  void draw() {
    waiting_.cancel();
    bar_->secondSpin("10100", [this](int, const JSON&) {
      note("drawn");
      goOnAt(next_);
    });
  }

  void skip(const std::string& stopType) {
    note("OnStop(" + stopType + ")");
    while (next_ < steps.size() && !steps[next_].state.starts_with("AFTER_")) ++next_;
    if (next_ < steps.size()) play();
  }

  void answer(const std::string& call, const std::string& state) {
    note(call);
    report(state);
  }

  Ref<SlotButtonController> bar_;
  JSON record_;
  std::size_t next_ = 0;
  Call waiting_;
};
