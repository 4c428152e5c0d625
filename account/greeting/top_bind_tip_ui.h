// The common window "bindTipUI": a bubble under the top bar with the gold that binding a phone pays. It takes no
// touches and holds nothing up; it goes when the phone is bound, and when the player enters a game.
#pragma once

#include "shell/common/greeter.h"
#include "shell/common/shared_window.h"

class Label;

class topBindTipUI : public SharedWindow, public Greeter {
public:
  static void describe(ClassTable<topBindTipUI>& table);

  void greet(Step, Next next) override;
  void OpenAni();
  void CloseAni() { Close(); }

private:
  Ref<Label> value_lab_;
};
