// Rolls a number on a label from one value to another: money that comes in, a win that counts up.
//
// It moves in fixed steps. The first text is written in the step after `start`, the last one where the curve ends, and
// the end action runs one step later. A roll that takes no time writes nothing and only runs its end action. While its
// node is hidden it waits where it stands.
#pragma once

#include "engine/base/event.h"
#include "engine/motion/curve.h"
#include "engine/text/label.h"

struct Roll {
  double from = 0, to = 0;
  double seconds = 1;
  std::string format = "N0";
  bool isFloat = false;         // counts and writes with the 7 digits of a float
  std::function<void()> end = {};  // may start the next roll
};

class RollNumber : public Component {
public:
  static void describe(ClassTable<RollNumber>& table);

  // Ends the roll that runs, without its end action. Does nothing without a label.
  void start(Roll roll);
  // The label keeps its text; the end action is dropped.
  void stop() { isRolling_ = false; }
  bool isRolling() const { return isRolling_; }
  double value() const { return value_; }  // how far it has come

  // Writes a text that is no part of a roll.
  void write(const std::string& text);
  // Hears every text that is written.
  Event<const std::string&> written;

  void created() override;
  void fixedStep() override;

protected:
  Ref<Label> label_;  // unless a layout names another, the one on its own node
  Curve curve_ = *Curve::parse("easeOut");
  double cap_ = 0;    // no higher value is shown; 0: any

private:
  void writeAt(double share);

  Roll roll_;
  double passed_ = 0, value_ = 0;
  bool isRolling_ = false;
};
