// The lobby's button for the offers, and the tip on the store's button that advertises a first purchase.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class LobbyPackageUI : public Component {
public:
  static void describe(ClassTable<LobbyPackageUI>& table);
  void Install();

private:
  void refresh();
  void ClickPackage();

  Ref<Node> package_obj_, packageShine_obj_;
  Ref<Label> firstBuyTip_lab_;
};
