// Moves one value of its node from `from` to `to`: a window grows, a light fades, a coin flies to the purse.
//
// A tween runs while it is enabled, goes on from where it stands, and switches itself off at its end; one that is
// enabled in its layout starts with its node. All fields may change while it runs and inside its end operations, which
// may also start it again. The kinds of tweens are in tweens.h.
#pragma once

#include "engine/layouts/action.h"
#include "engine/motion/curve.h"

class Tween : public Component {
public:
  enum class Style { Once, Loop, BackAndForth };

  static void describe(ClassTable<Tween>& table);

  double duration = 1;  // seconds; with 0 the end value is there at once, and the end follows in the next tween step
  double delay = 0;     // before the movement begins
  Curve curve;
  Style style = Style::Once;
  bool restartOnShow = false;  // runs from its beginning each time its node is shown
  Actions end;                 // once a run, forward or in reverse; never for loops

  void play();     // forward
  void reverse();  // back to `from`
  void stop();
  // Puts the first value in place and drops the end of a run that was under way. A tween that is off stays off.
  void restart();

  // How far it has come, before the curve is applied: from 0 to 1.
  double share() const { return share_; }

  void setEnabled(bool enabled) override;
  void shown() override;
  void nodeShown() override;
  void tweenStep() override;

protected:
  // Called when a run begins to move, its delay over.
  virtual void begins() {}
  // Writes the value at a share of the way from `from` to `to`; it may lie outside of 0 to 1.
  virtual void write(double share) = 0;

private:
  void move(double seconds);
  void writeIfInstant();

  double share_ = 0;
  double waited_ = 0;  // of the delay
  bool waiting_ = true;
  bool forward_ = true;
  std::int64_t since_ = 0;  // the frame in which it started to run: its time counts from the next one on
};

std::span<const char* const> choiceNames(Tween::Style);
