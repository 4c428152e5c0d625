/*
 * Turns a typed amount into an order: `fill` prepares the page for its gateway, each change of the
 * field renews the gold shown, and `ClickSend` checks, perhaps asks for a bank, and buys. The
 * extras of a layout may be absent, so their references are tested before use. What the page knows
 * about the payer passes through `details`, which a derived page can extend.
 */
#include "store/buy/amount_page.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/input.h"
#include "shell/common/written.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/widgets/amount_field.h"
#include "store/buy/logo_picker.h"
#include "store/buy/store_texts.h"

namespace {

// "MOMO" of "V9Pay_MOMO".
std::string channelOf(const std::string& code) {
  const std::size_t mark = code.find('_');
  // Without a second mark the length becomes huge and `substr` stops at the end of the code.
  // "A_BC_2" gives "BC".
  return mark == std::string::npos ? "" : code.substr(mark + 1, code.find('_', mark + 1) - mark - 1);
}

}  // namespace

void AmountPage::describe(ClassTable<AmountPage>& table) {
  table.field("cash_input", &AmountPage::cash_input_)
      .field("amountTitle_lab", &AmountPage::amountTitle_lab_)
      .field("transfGold_lab", &AmountPage::transfGold_lab_)
      .field("quick", &AmountPage::quick_)
      .field("channel_spr", &AmountPage::channel_spr_)
      .field("picker", &AmountPage::picker_)
      .field("name_input", &AmountPage::name_input_)
      .operation("ClickSend", &AmountPage::ClickSend);
}

void AmountPage::fill() {
  amountTitle_lab_->setText(storeTexts().format("cashTitle_format", targetStore_->currency));
  cash_input_->input().setPlaceholder(boundsText("cashInput_format"));
  cash_input_->changed.code = [this] { setGoldShowValue(); };
  cash_input_->clear();
  // The limit belongs to the gateway, so it is set anew with each one, before the gold for the
  // emptied field is worked out.
  cash_input_->setUpbound(targetStore_->maxPayment);
  setGoldShowValue();
  fillExtras();
}

void AmountPage::fillExtras() {
  if (channel_spr_) channel_spr_->setPicture(logoOf(channelOf(targetStore_->ID)));
  // The first bank is chosen beforehand, so a layout with a picker needs a gateway that has at
  // least one bank.
  if (picker_) picker_->fill(logosOf(targetStore_->bank_list), targetStore_->bank_list.front().code);
  if (!quick_) return;
  const auto onClickFasterProduct = [this](int idx) {
    // The field takes whole amounts: a price of 99.9 is entered as 99.
    cash_input_->setValue(targetStore_->product(idx)->price.floor());
  };
  quickAmounts_.fill(*quick_, targetStore_->product_list.size(),
                     [&](ProductItem& button, int i) { button.InitData(*targetStore_, i, onClickFasterProduct); });
}

void AmountPage::setGoldShowValue() {
  transfGold_lab_->setText(storeTexts().format("gold_format", targetStore_->goldFor(cash_input_->value())));
}

JSON AmountPage::details() const {
  const Logo* bank = picker_ ? picker_->chosen() : nullptr;
  // Both keys are there even if the layout lacks the part; an empty text then makes the check
  // fail.
  return {{"bankCode", bank ? bank->code : ""}, {"payUserName", name_input_ ? name_input_->text() : ""}};
}

bool AmountPage::passes(PageKind::Check check) const {
  const auto has = [this](const char* key) { return !details()[key].str().empty(); };
  switch (check) {
    case PageKind::Amount: return !cash_input_->isEmpty();
    // Zero is refused even if the gateway's lower bound would let it through.
    case PageKind::Bounds: return targetStore_->isInBounds(cash_input_->value()) && cash_input_->value() > 0;
    case PageKind::Bank: return has("bankCode");
    case PageKind::Name: return has("payUserName");
    // The details of this class have no such key; a page with this check has to add it in its own
    // `details`.
    case PageKind::Account: return has("userBankAccountNO");
  }
  return false;
}

// The store list may know them in the player's language.
std::vector<std::string> AmountPage::shownBankNames() const {
  std::vector<std::string> names = bankNames();
  for (std::string& name : names) {
    const JSON::Value& known = global().config.storeList_json["BankDatas"][name];
    // Names are replaced in place, never dropped or sorted, because `checkBank` uses the position
    // of the choice as an index into the bank list.
    if (known.exist()) name = inPlayersLanguage(known["name"]);
  }
  return names;
}

void AmountPage::ClickSend() {
  if (!checkCanBuy()) return;
  for (const PageKind::Check check : kind().checks) {
    // The checks run in the order of the page's row. The first that fails is reported as a code,
    // like an error of the server, and ends the click.
    if (!passes(check)) return buyCallback(check);
  }
  const std::int64_t targetCash = cash_input_->value();
  // The amount is held by value, so typing while the bank is being chosen doesn't change the
  // order. `sending` is called only in here, so the wait begins with the order and not with the
  // question.
  const auto buy = [this, targetCash](const JSON& chosen) {
    targetStore_->BuyProductByAmount(*this, targetCash, chosen, sending());
  };
  if (kind().step != PageKind::Step::BankCheck) return buy(details());
  checkBank({targetStore_->currency, targetCash, targetStore_->goldFor(targetCash)}, shownBankNames(), buy);
}

void AmountPage::orderTaken(const JSON& reply) {
  cash_input_->clear();
  buyGateWayUI::orderTaken(reply);
}
