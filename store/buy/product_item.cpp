#include "store/buy/product_item.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/touch_area.h"
#include "store/buy/store_texts.h"

void ProductItem::describe(ClassTable<ProductItem>& table) {
  table.field("price_lab", &ProductItem::price_lab_)
      .field("gold_lab", &ProductItem::gold_lab_)
      .field("bonus_lab", &ProductItem::bonus_lab_)
      .field("bonus_obj", &ProductItem::bonus_obj_)
      .field("target_obj", &ProductItem::target_obj_)
      .field("icon_spr", &ProductItem::icon_spr_)
      .field("price_icons", &ProductItem::price_icons_)
      .field("priceIcon_int", &ProductItem::priceIcon_int_);
}

void ProductItem::InitData(const Gateway& gateway, int idx, std::function<void(int)> click) {
  const PRODUCT& product = *gateway.product(idx);
  node().setName("product_" + std::to_string(idx));
  node().get<TouchArea>()->click.code = [idx, click = std::move(click)] { click(idx); };
  price_lab_->setText(priceText(gateway.currency, product.price));
  if (gold_lab_) {
    const std::string goldFormat = formatKeyFor(gateway.currency, "itemGold{0}_format", "itemGold00_format");
    gold_lab_->setText(storeTexts().format(goldFormat, product.gold + (bonus_obj_ ? product.bonusGold : 0)));
  }
  if (bonus_obj_) {
    const std::int64_t percent = product.gold > 0 ? (Decimal(product.bonusGold) * 100).floor() / product.gold : 0;
    bonus_obj_->setShown(percent >= 1);
    bonus_lab_->setText(storeTexts().format("bonus_format", percent));
  }
  for (std::size_t tier = 0; tier < std::min(price_icons_.size(), priceIcon_int_.size()); ++tier) {
    if (tier == 0 || product.price >= priceIcon_int_[tier]) icon_spr_->setPicture(price_icons_[tier]);
  }
}
