// Counts the seconds until another code may be sent by SMS, and then switches the button for that on.
//
// It stands on a page of a window, and runs while that is shown. "format" names its text in the window's table.
#pragma once

#include "engine/layouts/component_class.h"

class Button;
class Label;

class SmsCountdown : public Component {
public:
  static void describe(ClassTable<SmsCountdown>& table);

  static int secondsLeft();  // never below 0
  static int minutesLeft() { return (secondsLeft() + 59) / 60; }
  static int sendsLeft();

  void shown() override { show(secondsLeft()); }
  void fixedStep() override;

private:
  void show(int seconds);

  Ref<Button> resend_btn_;
  Ref<Label> countdown_lab_;
  std::string format_;
  int count_ = 0;  // as it is shown
};
