// Asks the player on behalf of the platform's shop whether to pay. It answers once and is gone then.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "engine/text/label.h"

class BillingSheet : public Component {
public:
  static void describe(ClassTable<BillingSheet>& table) {
    table.field("product_lab", &BillingSheet::product_lab_)
        .field("price_lab", &BillingSheet::price_lab_)
        .operation("answer", &BillingSheet::answer);
  }

  void ask(const std::string& product, const std::string& price, std::function<void(bool pays)> next) {
    product_lab_->setText(product);
    price_lab_->setText(price);
    next_ = std::move(next);
  }

private:
  void answer(bool pays) {
    const auto next = std::exchange(next_, nullptr);
    node().destroy();
    next(pays);
  }

  Ref<Label> product_lab_, price_lab_;
  Hook<void(bool)> next_;
};
