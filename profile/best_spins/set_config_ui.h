// Lets the player choose which spins are kept: from which multiple of the bet, and whether the newest or the biggest.
#pragma once

#include "engine/base/event.h"
#include "shell/windows/window_base.h"

class listBtnItemUI;

class UserEgoSetConfigUI : public WindowBase {
public:
  static void describe(ClassTable<UserEgoSetConfigUI>& table);

  void Open() override;
  void ClickChooseBet();
  void FinishSetConfig();

  Hook<void()> firstSaved;  // there was no strategy before, so the list showed nothing

private:
  void SetStrategy(int index);
  void setMultiple(int index);

  std::vector<Ref<listBtnItemUI>> strategy_btns_;
  Ref<Node> bet_btn_;
  int strategy_ = 0, multiple_ = 0;
};
