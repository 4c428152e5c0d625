#include "store/buy/product_page.h"

#include "store/buy/buy_ui.h"
#include "store/buy/logo_picker.h"
#include "store/buy/payer_forms.h"

namespace {

constexpr int payerIncomplete = 402;

}  // namespace

void ProductPage::fill() {
  targetBankCode_ = targetStore_->bank_list.empty() ? "" : targetStore_->bank_list.front().code;
  packs_.fill(*pack_, targetStore_->product_list.size(), [this](ProductItem& pack, int i) {
    pack.InitData(*targetStore_, i, [this](int idx) { ClickBuyProduct(idx); });
  });
}

void ProductPage::ClickBuyProduct(int idx) {
  if (!checkCanBuy()) return;
  switch (kind().step) {
    case PageKind::Step::None: return buy(idx);
    case PageKind::Step::LogoChooser: return chooseBank(idx);
    case PageKind::Step::CheckWithForm: return checkPayer(idx, true);
    case PageKind::Step::BankCheck:
      return checkBank(orderOf(idx), bankNames(), [this, idx](const JSON& details) { buy(idx, details); });
  }
}

// With the price as it will be sent.
OrderCheck::Order ProductPage::orderOf(int idx) const {
  const PRODUCT& product = *targetStore_->product(idx);
  const bool isExact = targetStore_->kind.amount == GatewayKind::Amount::Exact;
  return {targetStore_->currency, isExact ? product.price : product.price.floor(), product.gold, product.bonusGold};
}

void ProductPage::chooseBank(int idx) {
  const auto goBuyPage = [this, idx](const std::string& code) {
    targetBankCode_ = code;
    buy(idx, {{"bankCode", code}});
  };
  hub().dialog<LogoChooser>("buy_logos").OpenChooseBank(*this, targetStore_->bank_list, targetBankCode_, goBuyPage);
}

// The form and the check take turns. The form comes first only if it lacks something.
void ProductPage::checkPayer(int idx, bool beginsWithForm) {
  PayerForm& form = hub().dialog<PayerForm>(kind().form);
  OrderCheck& check = hub().dialog<OrderCheck>("buy_check");
  form.serve(targetStore_, storeJSON_);
  const auto edit = [this, &form, &check, idx] {
    check.Close();
    form.edit([this, idx] { checkPayer(idx, false); });
  };
  if (beginsWithForm && !form.isComplete()) return edit();
  check.showMeans(message("means_msg"), form.isComplete() ? form.summary() : message("noData_msg"));
  check.OpenView(orderOf(idx), edit, [this, &form, &check, idx] {
    if (!form.isComplete()) return buyCallback(payerIncomplete);
    check.Close();
    buy(idx);
  });
}

void ProductPage::buy(int idx, const JSON& details) { targetStore_->BuyProductByIDX(*this, idx, details, sending()); }
