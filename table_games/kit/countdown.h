// The seconds that are left to bet: red from 10 on, and the last five with a pulse and a tick.
//
//   <include name="counter" file="table_countdown"/>        machine.onSetCounterLab = [&](int s) { setCounterLab(s); };
//
// Its label has a font of pictures with the tokens "r0" to "r9" and "b0" to "b9". The node "dial" is shown while there
// is a value; the tweens on the label's node are its pulse. "lastDial", if there is one, lies over it in the last five.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "engine/sound/sound_source.h"

class Label;

class Countdown : public Component {
public:
  static void describe(ClassTable<Countdown>& table);

  // The same value again does nothing; one below 0 or above the maximum shows nothing.
  void setCounterLab(int value);
  void setCounterMaxValue(int value) { counterMax_value_ = value; }
  void cleanCounter();

  Hook<void(int value)> onCounterStartEvent;  // the first value that is shown since the last clean
  Hook<void()> onCounterZero;
  Hook<void(const SoundPtr&)> playSE;

private:
  Ref<Node> dial_, lastDial_;
  Ref<Label> counter_lab_;
  SoundPtr counterSound_, counterDoneSound_;
  int counterMax_value_ = 0;
  std::optional<int> counter_value_;
  bool hasStarted_ = false;
};
