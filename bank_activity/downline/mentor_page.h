// The common window "singleMasterUI": the agent above the player, and how many stand below.
#pragma once

#include "shell/windows/window_base.h"

class AvatarView;
class Button;
class Label;

class ActivitySingleMasterUI : public WindowBase {
public:
  static void describe(ClassTable<ActivitySingleMasterUI>& table);

  void Open() override;

  void ClickBuyGold();
  void ClickSellGold();
  void OpenMyApprentices();
  void OpenMyAgency();
  void OpenAll();

private:
  void drawMentor();
  void drawCounts();

  Ref<AvatarView> portrait_;
  Ref<Label> masterName_lab_, myMasterID_lab_, totalApprentices_lab_, totalAgency_lab_;
  std::vector<Ref<Button>> master_btns_;  // they need a mentor
};
