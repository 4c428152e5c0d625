// One product on a page: the card of a pack, the button of a quick amount, or the face value of a prepaid card. It
// fills the parts that its layout has.
#pragma once

#include "engine/layouts/component_class.h"
#include "models/store/gateway.h"

class Label;
class Sprite;

class ProductItem : public Component {
public:
  static void describe(ClassTable<ProductItem>& table);

  void InitData(const Gateway& gateway, int idx, std::function<void(int idx)> click);
  void setTarget(bool isChosen) { target_obj_->setShown(isChosen); }

private:
  Ref<Label> price_lab_, gold_lab_, bonus_lab_;
  Ref<Node> bonus_obj_, target_obj_;
  Ref<Sprite> icon_spr_;
  std::vector<std::string> price_icons_;
  std::vector<int> priceIcon_int_;  // the price from which each of them is shown
};
