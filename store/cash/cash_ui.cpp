/*
 * Runs the cash window as a row of tabs above four pages. Install ties each page to a tab and a
 * title; Open asks the store for its gateways, and gatewaysArrived opens the first page on offer
 * or closes the window. After that turnTo changes the page and showTabs rebuilds the buttons from
 * isOffered and isOpen, so the chosen tab is not recorded anywhere else.
 */
#include "store/cash/cash_ui.h"

#include "models/player/user.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/widgets/list_btn_item_ui.h"
#include "store/cash/allowance_window.h"
#include "store/cash/amount_window.h"
#include "store/cash/bank_forms.h"
#include "store/cash/payout_page.h"
#include "store/cash/receipt_check.h"
#include "store/cash/receiver_entry.h"
#include "store/cash/send_page.h"

void CashUI::describe(ClassTable<CashUI>& table) {
  table.base<WindowBase>()
      .field("cashTitle_obj", &CashUI::cashTitle_obj_)
      .field("giftTitle_obj", &CashUI::giftTitle_obj_)
      .field("sendTitle_obj", &CashUI::sendTitle_obj_)
      .field("tab_obj", &CashUI::tab_obj_)
      .field("loading_obj", &CashUI::loading_obj_)
      .field("vipPayUI", &CashUI::vipPayUI_)
      .field("clickPayUI", &CashUI::clickPayUI_)
      .field("giftUI", &CashUI::giftUI_)
      .field("send2PayerUI", &CashUI::send2PayerUI_)
      .field("goldUI", &CashUI::goldUI)
      .field("checkUI", &CashUI::checkUI)
      .field("vipPayBankUI", &CashUI::vipPayBankUI)
      .field("clickPayBankUI", &CashUI::clickPayBankUI)
      .field("playerUI", &CashUI::playerUI)
      .field("detailUI", &CashUI::detailUI);
}

void CashUI::Install() {
  clickPayUI_->Install(PayoutPage::cash1ClickPayUI);
  vipPayUI_->Install(PayoutPage::cashVipPayUI);
  giftUI_->Install(PayoutPage::cashGiftUI);
  send2PayerUI_->Install();
  // The order here is the order of the buttons, and the first offered row is the page that opens.
  tabs_ = {{"bank", vipPayUI_.get(), giftTitle_obj_},
           {"oneClick", clickPayUI_.get(), cashTitle_obj_},
           {"gift", giftUI_.get(), giftTitle_obj_},
           {"send", send2PayerUI_.get(), sendTitle_obj_}};
  // A gateway that opens later only adds its button; the page in use stays as it is.
  store().onGatewayOpened.add(*this, [this] {
    if (isShowing()) showTabs();
  });
  global().QOR->loggedInAgain.add(*this, [this] { showMoney(); });
}

void CashUI::Open() {
  isWanted_ = true;
  if (isShowing()) return;
  if (!isLoading()) store().getStoreInfo(*this, loading([this](int) { gatewaysArrived(); }));
  // With nothing loading any more, the answer has already come and gatewaysArrived has done its
  // work; the waiting view must not cover it.
  if (!isLoading()) return;
  for (const Tab& tab : tabs_) tab.page->Close();
  buttons_.fill(*tab_obj_, 0, [](listBtnItemUI&, int) {});
  loading_obj_->show();
  WindowBase::Open();
}

void CashUI::gatewaysArrived() {
  loading_obj_->hide();
  // Closed while waiting: the late answer must not bring the window back.
  if (!isWanted_) return;
  const std::vector<Tab> offered = offeredTabs();
  if (offered.empty() || !user().checkRookie(User::allStoresStep)) {
    Close();
    return common().commingSoonUI();
  }
  if (!isShowing()) WindowBase::Open();
  turnTo(offered.front());
}

void CashUI::Close() {
  isWanted_ = false;
  const std::initializer_list<WindowBase*> steps{goldUI.get(),         checkUI.get(),  vipPayBankUI.get(),
                                                 clickPayBankUI.get(), playerUI.get(), detailUI.get()};
  // The steps go first, so that none remains above a window that has closed.
  for (WindowBase* step : steps) step->Close();
  WindowBase::Close();
}

void CashUI::onPayment(const std::string& code, const JSON& data) {
  if (code == "Send2Player") send2PayerUI_->ReceiveBuySuccessEvent(data);
  else alert("cashOutFail_msg");
  showMoney();
}

void CashUI::showMoney() {
  for (const Tab& tab : tabs_) {
    // Hidden pages can be passed over, since InitData calls showMoney when they open.
    if (isShowing() && tab.page->isOpen()) tab.page->showMoney();
  }
}

// ---- the tabs

std::vector<CashUI::Tab> CashUI::offeredTabs() const {
  std::vector<Tab> offered = tabs_;
  std::erase_if(offered, [](const Tab& tab) { return !tab.page->isOffered(); });
  return offered;
}

void CashUI::turnTo(const Tab& chosen) {
  // The gateway may have gone since the button was made. The row is then rebuilt and the present
  // page stays.
  if (!chosen.page->isOffered()) return showTabs();
  for (const Tab& tab : tabs_) {
    tab.page->Close();
    // Compared by title, not by tab, because "bank" and "gift" share one. With "bank" chosen, the
    // later "gift" row would otherwise hide the title again.
    tab.title->setShown(tab.title == chosen.title);
  }
  chosen.page->Open();
  showTabs();
}

void CashUI::showTabs() {
  const std::vector<Tab> offered = offeredTabs();
  buttons_.fill(*tab_obj_, offered.size(), [&](listBtnItemUI& button, int i) {
    const Tab& tab = offered[static_cast<std::size_t>(i)];
    // The button keeps its own copy of the tab, as `offered` ends with this method. turnTo gets
    // yet another, because it refills the buttons and may replace the very callback that is
    // running.
    button.Init(i, texts().button(tab.name + "_tab"), 0, [this, tab](int) { turnTo(Tab(tab)); });
    button.SetBtnActive(tab.page->isOpen());
    button.node().setName(tab.name + "_tab");
  });
}
