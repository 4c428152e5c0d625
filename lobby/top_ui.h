// The top bar: who plays, and with how much gold, chips and gems. Gold and chips roll to a new value.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/root/screens.h"

class AvatarView;
class Label;
class TweenRunNum;

class TopUI : public TopBar {
public:
  static void describe(ClassTable<TopUI>& table);

  void Install() override;
  void setGold(double value) override;
  void setChip(double value) override;
  void setGem(double value) override;

private:
  Ref<AvatarView> avatar_;
  Ref<Label> name_lab_, gem_lab_;
  Ref<TweenRunNum> gold_tween_, chip_tween_;
};
