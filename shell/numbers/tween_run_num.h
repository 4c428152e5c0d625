// Rolls an amount on its label from one value to another, fast at first.
//
//   win_run->StartValue(0.0, win, 1.5f, common().getSlotGameValueFormat(), [this] { showTake(); });
//   win_run->onValueChange.add(*this, [this](const std::string& text) { copy_lab->setText(text); });
//
// A number rolls in its own precision: floats have 7 digits, so that 12,345,678 ends as 12,345,680, doubles have 15.
// In place of a format, a flag asks for two decimals or none. Then everything rolls as floats, even doubles, unless the
// last argument stands with them. How a roll begins and ends is told in engine/text/roll_number.h.
#pragma once

#include <concepts>

#include "engine/text/roll_number.h"

class TweenRunNum : public RollNumber {
public:
  using Action = std::function<void()>;

  static void describe(ClassTable<TweenRunNum>& table);

  void StartValue(float start, float end, float time, std::string format, Action next, bool /*isBold*/ = false) {
    roll(start, end, time, std::move(format), std::move(next), true);
  }
  void StartValue(double start, double end, float time, std::string format, Action next, bool /*isBold*/ = false) {
    roll(start, end, time, std::move(format), std::move(next), isOld);
  }
  // Only a true bool is a flag: a format must not be taken for one.
  template <class Number>
  void StartValue(Number start, Number end, float time, std::same_as<bool> auto isfloat, Action next) {
    roll(static_cast<double>(start), static_cast<double>(end), time, isfloat ? "N2" : "N0", std::move(next), true);
  }
  template <class Number>
  void StartValue(Number start, Number end, float time, std::same_as<bool> auto isfloat, Action next, bool /*isBold*/) {
    const char* decimals = isOld ? "N1" : "N2";
    roll(static_cast<double>(start), static_cast<double>(end), time, isfloat ? decimals : "N0", std::move(next),
         isOld || !std::same_as<Number, double>);
  }

  // The label keeps its text; the last action is dropped.
  void StopValue() { stop(); }
  bool isRun() const { return isRolling(); }

  Event<const std::string&>& onValueChange = written;  // with every text that is written

  // The kind that layouts call "TweenRunNum_Old" knows only floats, and writes one decimal where the last argument
  // stands with a flag.
  bool isOld = false;

private:
  void roll(double start, double end, float time, std::string format, Action next, bool isFloat);
};
