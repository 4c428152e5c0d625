// Lets the player choose how auto-bet bets and when it stops, and starts it.
#pragma once

#include "shell/windows/window_base.h"

class Label;
struct AutoSettings;

class AutoBetWindow : public WindowBase {
public:
  static void describe(ClassTable<AutoBetWindow>& table);

  void Open() override;

private:
  AutoSettings& settings() const;
  void showSettings();
  void SetTypeIDX(int type);
  void ClickCountStopChoice();
  void ClickAllEndStopChoice();
  void ClickCountStopValue();
  void ClickAutoChangeValue();
  void ClickStart();

  Ref<Node> normalChoice_obj_, changeChoice_obj_, countStopChoice_obj_, allEndChoice_obj_;
  Ref<Label> countStopValue_lab_, autoChangeValue_lab_;
  bool isStarted_ = false;
};
