// Celebrates gold that has arrived: how much, the bonus of an event, and what it means for the VIP level.
#pragma once

#include "shell/windows/window_base.h"

class Grid;
class Label;
class Sprite;

class storeBuySuccessUI : public WindowBase {
public:
  static void describe(ClassTable<storeBuySuccessUI>& table);

  // {"gold", "bonus" {"gold", "gem"} or "oldBonus" or "bonusGold", "player" {"preVIP", "payVIP"}, "deltaVipPoint"}
  void Init(const JSON& result);

private:
  void showBonus(const JSON& result);
  void showVip(const JSON::Value& player);

  Ref<Label> earn_lab_, bonusGold_lab_, bonusGem_lab_, vp_lab_, vipPre_lab_, vip_lab_;
  Ref<Sprite> vipPre_spr_, vip_spr_;
  Ref<Node> vipPre_obj_;
  Ref<Grid> bonus_grid_, vip_grid_;
};
