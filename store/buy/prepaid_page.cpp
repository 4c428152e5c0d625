#include "store/buy/prepaid_page.h"

#include "engine/widgets/input.h"
#include "shell/windows/window_manager.h"
#include "store/buy/store_texts.h"

namespace {

// The keys of their logos in the table of texts.
constexpr std::pair<std::string_view, const char*> shortCodes[] = {
    {"viettel", "VT"}, {"mobifone", "Mobi"}, {"vinaphone", "Vina"}};

}  // namespace

void buyMoneyRechargeUI::describe(ClassTable<buyMoneyRechargeUI>& table) {
  table.field("picker", &buyMoneyRechargeUI::picker_)
      .field("faceValue", &buyMoneyRechargeUI::faceValue_)
      .field("code_input", &buyMoneyRechargeUI::code_input_)
      .field("pwd_input", &buyMoneyRechargeUI::pwd_input_)
      .operation("ClickSend", &buyMoneyRechargeUI::ClickSend);
}

void buyMoneyRechargeUI::fill() {
  std::vector<Logo> logos;
  for (const BANK& issuer : targetStore_->bank_list) {
    const Logo logo = logoOfIssuer(issuer);
    if (!logo.code.empty() && !logo.picture.empty() && !logo.chosenPicture.empty()) logos.push_back(logo);
  }
  picker_->fill(logos, logos.empty() ? "" : logos.front().code);
  faceValues_.keepsPlace = false;
  ClickBuyProduct(0);
  faceValues_.keepsPlace = true;
  clearCard();
}

Logo buyMoneyRechargeUI::logoOfIssuer(const BANK& issuer) const {
  const JSON::Value& renamed = storeJSON_["banksRename"][issuer.code];
  if (renamed.exist()) return {issuer.code, issuer.name, renamed[0].str(), renamed[1].str()};
  std::string key = issuer.code;
  for (const auto& [code, shortCode] : shortCodes) {
    if (code == issuer.code) key = shortCode;
  }
  return {issuer.code, issuer.name, logoOf(key), logoOf(key + "_target")};
}

void buyMoneyRechargeUI::ClickBuyProduct(int idx) {
  targetProductIDX_ = idx;
  faceValues_.fill(*faceValue_, targetStore_->product_list.size(), [this](ProductItem& item, int i) {
    item.InitData(*targetStore_, i, [this](int tapped) { ClickBuyProduct(tapped); });
    item.setTarget(i == targetProductIDX_);
  });
}

void buyMoneyRechargeUI::ClickSend() {
  if (!checkCanBuy()) return;
  const Logo* issuer = picker_->chosen();
  if (!issuer) return buyCallback(PageKind::Bank);
  if (code_input_->text().empty() || pwd_input_->text().empty()) return buyCallback(PageKind::Amount);

  const JSON card{{"bankCode", issuer->code}, {"cardSeri", code_input_->text()}, {"cardCode", pwd_input_->text()}};
  const auto answer = [this, card](bool cancels) {
    if (!cancels) targetStore_->BuyProductByIDX(*this, targetProductIDX_, card, sending());
  };
  const TextTable texts = storeTexts();
  const std::string price = priceText(targetStore_->currency, targetStore_->product(targetProductIDX_)->price);
  WindowManager::Confirm(*this, texts.format("check_format", issuer->name, price), texts.button("checkOK_btn"),
                         Window::Main, texts.button("checkCancel_btn"), Window::Usual, answer, message("checkTip_msg"));
}

void buyMoneyRechargeUI::orderTaken(const JSON& reply) {
  clearCard();
  buyGateWayUI::orderTaken(reply);
}

void buyMoneyRechargeUI::clearCard() {
  code_input_->setText("");
  pwd_input_->setText("");
}
