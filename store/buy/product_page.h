// A page of packs. A tap on one leads through the step of the page's row to the order.
#pragma once

#include "shell/ui/pooled_list.h"
#include "store/buy/buy_page.h"
#include "store/buy/product_item.h"

class ProductPage : public buyGateWayUI {
public:
  static void describe(ClassTable<ProductPage>& table) { table.field("pack", &ProductPage::pack_); }

private:
  void fill() override;
  void ClickBuyProduct(int idx);
  OrderCheck::Order orderOf(int idx) const;
  void chooseBank(int idx);
  void checkPayer(int idx, bool beginsWithForm);
  void buy(int idx, const JSON& details = {});

  Ref<Node> pack_;
  PooledList<ProductItem> packs_;
  std::string targetBankCode_;  // the chooser keeps it from one purchase to the next
};
