/*
 * Hands each roll to `RollNumber`, which does the rolling.
 */
#include "shell/numbers/tween_run_num.h"

void TweenRunNum::describe(ClassTable<TweenRunNum>& table) {
  table.field("lab", &TweenRunNum::label_)
      .field("curve", &TweenRunNum::curve_)
      .field("upbound", &TweenRunNum::cap_)
      .operation("StopValue", &TweenRunNum::StopValue);
}

void TweenRunNum::roll(double start, double end, float time, std::string format, Action next, bool isFloat) {
  if (isFloat) {
    // The parameters are doubles, so a float's precision has to be forced here: 16777217 becomes
    // 16777216.
    start = static_cast<float>(start);
    end = static_cast<float>(end);
  }
  RollNumber::start({start, end, time, std::move(format), isFloat, std::move(next)});
}
