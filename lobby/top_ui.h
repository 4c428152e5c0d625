// The top bar: who plays, and with how much gold, chips and gems.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/root/screens.h"

class AvatarView;
class Label;

class TopUI : public TopBar {
public:
  static void describe(ClassTable<TopUI>& table);

  void Install();  // with the player's data

  void setGold(double value) override;
  void setChip(double value) override;
  void setGem(double value) override;

private:
  Ref<AvatarView> avatar_;
  Ref<Label> name_lab_, gold_lab_, chip_lab_, gem_lab_;
};
