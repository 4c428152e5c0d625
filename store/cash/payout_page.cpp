/*
 * One page class plays three parts, told apart by the Kind that Install stores; nothing else works
 * before that. InitData takes the present gateway, quotes the smallest amount and fills the card
 * and the money. ClickBank and ClickGold then change one part each, through InitBank and InitGold.
 * ClickOK checks the request and opens a confirmation holding its own copies of gateway and quote.
 * The answer of CashOut ends in cashOutCallback, and so do the refusals made here, so both are
 * worded in one place.
 */
#include "store/cash/payout_page.h"

#include "engine/device/settings.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/input.h"
#include "models/bank/bank.h"
#include "models/player/user.h"
#include "models/store/cash_detail.h"
#include "models/store/click_pay.h"
#include "models/store/store.h"
#include "models/store/vip_cash_out.h"
#include "shell/common/common_manager.h"
#include "shell/common/records_window.h"
#include "shell/common/written.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"
#include "shell/windows/window_manager.h"
#include "social/service_info_ui.h"
#include "store/buy/logo_picker.h"
#include "store/buy/store_texts.h"
#include "store/cash/allowance_window.h"
#include "store/cash/amount_window.h"
#include "store/cash/bank_forms.h"
#include "store/cash/cash_ui.h"
#include "store/cash/receipt_check.h"

namespace {

// The name under which a gift's request carries its receiver; empty when the operator offers no gifts.
std::string giftTargetKey() {
  return global().config.storeList_json["Gift"]["targetKey"].text();
}

JSON explanation() { return global().config.appIntroduce_json["activity"]["cashout"]["detailExplain"].json(); }

}  // namespace

const PayoutPage::Kind PayoutPage::cashVipPayUI{.hasAllowance = true, .explained = {398, 400, 402, 410}};
const PayoutPage::Kind PayoutPage::cashGiftUI{.isGift = true, .explained = {398, 400, 402}};
const PayoutPage::Kind PayoutPage::cash1ClickPayUI{
    .isOneClick = true, .rounding = Quote::Rounding::Cut, .explained = {400, 402}};

void PayoutPage::describe(ClassTable<PayoutPage>& table) {
  table.base<cashGateWayUI>()
      .field("haveBank_obj", &PayoutPage::haveBank_obj_)
      .field("noBank_obj", &PayoutPage::noBank_obj_)
      .field("allowance_obj", &PayoutPage::allowance_obj_)
      .field("explainBtn_obj", &PayoutPage::explainBtn_obj_)
      .field("gift_obj", &PayoutPage::gift_obj_)
      .field("payout_obj", &PayoutPage::payout_obj_)
      .field("bank_lab", &PayoutPage::bank_lab_)
      .field("bankAccount_lab", &PayoutPage::bankAccount_lab_)
      .field("bankName_lab", &PayoutPage::bankName_lab_)
      .field("cash_lab", &PayoutPage::cash_lab_)
      .field("canSend_lab", &PayoutPage::canSend_lab_)
      .field("tip_lab", &PayoutPage::tip_lab_)
      .field("bank_logo", &PayoutPage::bank_logo_)
      .field("targetGID_input", &PayoutPage::targetGID_input_)
      .operation("ClickBank", &PayoutPage::ClickBank)
      .operation("ClickGold", &PayoutPage::ClickGold)
      .operation("ClickDetail", &PayoutPage::ClickDetail)
      .operation("ClickDetailExplain", &PayoutPage::ClickDetailExplain)
      .operation("ClickOK", &PayoutPage::ClickOK);
}

void PayoutPage::Install(const Kind& kind) {
  // Only the address is kept, so a Kind must outlive its page, as the static ones do.
  kind_ = &kind;
  allowance_obj_->setShown(kind.hasAllowance);
  gift_obj_->setShown(kind.isGift);
  payout_obj_->setShown(!kind.isGift);
  explainBtn_obj_->setShown(!explanation()["title"].text().empty() && !explanation()["msg"].text().empty());
  // The receiver of the last gift that succeeded, as confirmGift stored it.
  if (kind.isGift) targetGID_input_->setText(engine().settings().text(lastTargetID_key));
}

// May be null while the store has no such gateway; isOffered tests for that before a page is
// opened.
std::shared_ptr<PayoutGateway> PayoutPage::presentGateway() const {
  if (kind_->isOneClick) return store().clickPay();
  return store().vipCashOut;
}

bool PayoutPage::isOffered() const { return presentGateway() && !(kind_->isGift && giftTargetKey().empty()); }

// ---- filling

void PayoutPage::InitData() {
  // If the gateway has gone meanwhile, the page keeps the one it had, so a refill after a payout
  // still has something to read. The first filling needs a present one, which turnTo has checked.
  if (const auto present = presentGateway()) gateway_ = present;
  // The quote comes before showMoney, which counts the remainder from it.
  InitGold(smallestAmount());
  InitBank();
  showMoney();
  if (!kind_->isGift) return;
  const auto showBets = [this](const JSON&) {
    // Written only when the profile has arrived, as the points are read from the user data at that
    // moment.
    tip_lab_->setText(texts().format("cashOutGiftTip_format", goldText(user().userdata.deltaBetPoint)));
  };
  user().GetProfile(*this, user().gid, "", showBets, false);
}

void PayoutPage::InitGold(std::int64_t gold) {
  const PayoutGateway::Offer offer = gateway_->offer();
  // The quote may settle on another amount than the one asked for, so later steps read
  // quote().gold and not the argument.
  showQuote(quoteFor(gold, gateway_->fee, offer.exchangeRate, kind_->rounding), gateway_->fee);
  cash_lab_->setText(priceText(offer.currency, quote().price));
}

void PayoutPage::InitBank() {
  const BANK account = gateway_->bankData();
  const std::vector<BANK> offered = gateway_->offer().bank_list;
  const auto listed = std::ranges::find(offered, account.code, &BANK::code);
  haveBank_obj_->setShown(gateway_->checkHaveInitBank());
  noBank_obj_->setShown(!gateway_->checkHaveInitBank());
  // An account may hold a code without a name; the name then comes from the offered list. If the
  // code is not listed either, the label stays empty.
  bank_lab_->setText(account.name.empty() && listed != offered.end() ? listed->name : account.name);
  bankAccount_lab_->setText(account.accountNumber);
  bankName_lab_->setText(account.accountName);
  bank_logo_->setPicture(logoOf(account.code));
}

void PayoutPage::showMoney() {
  cashGateWayUI::showMoney();
  if (kind_->hasAllowance) InitPutPoint();
}

void PayoutPage::InitPutPoint() {
  const auto detail = store().cashDetail;
  // The last known allowance stands here until the record arrives. At first it is 0, so ClickOK
  // refuses an amount as above the allowance until then.
  canSend_lab_->setText(goldText(showCanSend_));
  if (!detail) return;
  detail->getRecord(*this, [this, &loaded = *detail] {
    // With 5000 that can be cashed and 1200 in the safe, 3800 is left; with 6000 in the safe the
    // result is held at 0.
    showCanSend_ = std::max(0.0, loaded.returnGoldCanCash() - static_cast<double>(bank().goldInCase));
    canSend_lab_->setText(goldText(showCanSend_));
    // The base version is called by name: this class's own showMoney would come back to
    // InitPutPoint and ask for the record again.
    cashGateWayUI::showMoney();
  });
}

// Makes goldRemain, and with it the receipt's last line, count from the allowance on a page that
// has one.
double PayoutPage::available() const { return kind_->hasAllowance ? showCanSend_ : cashGateWayUI::available(); }

// The first that reaches the minimum and has a price.
std::int64_t PayoutPage::smallestAmount() const {
  const Decimal rate = gateway_->offer().exchangeRate;
  // Quoted without a fee, since the minimum applies to the gold alone. The floor of 1 keeps a
  // minimum of zero from asking for a quote on no gold.
  const Quote least = quoteFor(std::max<std::int64_t>(gateway_->minPayout, 1), 0, rate, Quote::Rounding::Up);
  // Where the price is cut, the gold must cover the whole price. Take 100 gold, a price of 3 and a
  // rate of 33.4: 3 * 33.4 is 100.2, so the page starts at 101, because 100 would be worth
  // slightly less than 3.
  return kind_->rounding == Quote::Rounding::Cut ? std::max(least.gold, (rate * least.price).ceil()) : least.gold;
}

// ---- buttons

void PayoutPage::ClickBank() {
  (kind_->isOneClick ? hub().clickPayBankUI : hub().vipPayBankUI)->OpenFor(gateway_, [this] { InitBank(); });
}

void PayoutPage::ClickGold() {
  hub().goldUI->OpenGold(quote().gold, smallestAmount(), [this](std::int64_t wished) {
    InitGold(wished);
    // The player is told only when the quote moved away from the wish, and is given the amount
    // that now stands.
    if (quote().gold == wished) return;
    const std::string currency = gateway_->offer().currency;
    WindowManager::Prompt(texts().format("amountFitted_format", currency, amountText(quote().gold)), false);
  });
}

void PayoutPage::ClickDetail() { hub().detailUI->Open(); }

void PayoutPage::ClickDetailExplain() {
  ServiceInfoUI::show(explanation()["title"].text(), explanation()["msg"].text());
}

void PayoutPage::ClickOK() {
  // The order decides which refusal is heard first: the rest after a success, the missing bank,
  // the gold, then the allowance.
  if (!checkCanBuy()) return;
  if (!gateway_->checkHaveInitBank()) return cashOutCallback(PayoutGateway::noBank);
  // Checked against the shown gold for every kind. With 1000 gold, an allowance of 300 and a total
  // of 500 this passes, and the next line refuses. Without an allowance both lines measure the
  // same gold.
  if (user().show_gold() < static_cast<double>(quote().total())) return cashOutCallback(PayoutGateway::notEnoughGold);
  if (goldRemain() < 0) return cashOutCallback(PayoutGateway::aboveAllowance);
  kind_->isGift ? confirmGift() : confirmPayout();
}

// ---- the payout

void PayoutPage::confirmPayout() {
  const ReceiptCheck::Receipt receipt{.quote = quote(),
                                      .caption = texts().message("payout"),
                                      .outcome = cash_lab_->text(),
                                      .whom = bank_lab_->text(),
                                      .where = bankAccount_lab_->text(),
                                      .holder = bankName_lab_->text(),
                                      .logo = logoOf(gateway_->bankData().code)};
  // Copies of gateway and quote go into the callback, so what is sent matches the receipt even if
  // the page is filled anew while the window is open.
  hub().checkUI->OpenWith(receipt, [this, gateway = gateway_, fixed = quote()] {
    gateway->CashOut(*this, fixed.total(), fixed.price, [this](int code, const JSON&) { cashOutCallback(code); });
  });
}

void PayoutPage::confirmGift() {
  const std::string target = targetGID_input_->text();
  if (target.empty()) return alert("setTargetIDEmpty_msg");
  const auto answered = [this, target](int code, const JSON&) {
    // Remembered only after a success, so a mistyped id does not replace the last good one.
    if (code == 0) engine().settings().set(lastTargetID_key, target);
    cashOutCallback(code);
  };
  const auto decided = [this, gateway = gateway_, fixed = quote(), target, answered](bool ok) {
    // The receiver travels as an extra field, whose name comes from the operator's settings.
    if (ok) gateway->CashOut(*this, fixed.total(), fixed.price, answered, {{giftTargetKey(), target}});
  };
  WindowManager::Confirm(*this, texts().format("giftCheck_format", target, amountText(quote().gold)), decided,
                         texts().format("giftCost_format", amountText(quote().total())));
}

// The named codes come before the kind's own list, so a code found in both gets the named answer.
// A code that reaches the list, such as 410, has its own text on the page for any bank and the
// general failure text on the gift page.
void PayoutPage::cashOutCallback(int code) {
  if (code == 0) tellSuccess();
  else if (code == Store::busy) buyTooFast();
  else if (code == Store::offline) tellOffline();
  else if (Store::isNoAnswer(code)) tellNoAnswer();
  else if (code == PayoutGateway::tooLittle) alertAmount("setGoldMinPayout_format", smallestAmount());
  else if (std::ranges::count(kind_->explained, code)) alert(formatText("cashOutErr{0}_msg", code));
  else alert("cashOutFail_msg");
}

void PayoutPage::tellSuccess() {
  // The rest begins with the success itself, not with the player's reply to the question below.
  SetLastBuyTime();
  const auto answered = [this](bool stays) {
    store().setCashDetailDirty();
    topBar()->refreshMoney();
    // Back to the smallest amount and to a fresh reading of allowance and account, whichever
    // button was pressed.
    InitData();
    if (stays) return;
    // The hub closes its steps and itself before the records open.
    hub().Close();
    if (auto* records = common().window<RecordsWindow>("user")) records->OpenPay();
  };
  WindowManager::Confirm(*this, texts().message("cashOutSuccess_msg"), texts().button("cashOutSuccessGo_btn"),
                         Window::Main, texts().button("cashOutSuccessOK_btn"), Window::Usual, answered);
}
