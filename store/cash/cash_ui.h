// The common window "cash": a tab for each way in which gold may leave the wallet. It opens on the first, with a sign
// of waiting until they are known, and says that it is coming soon when there is none.
#pragma once

#include "shell/common/payment_window.h"
#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class AmountWindow;
class BankForm;
class PayoutPage;
class ReceiptCheck;
class cashDetailUI;
class cashGateWayUI;
class cashPlayerUI;
class cashSend2PayerUI;
class listBtnItemUI;

class CashUI : public WindowBase, public PaymentWindow {
public:
  static void describe(ClassTable<CashUI>& table);

  void Install() override;
  void Open() override;
  void Close() override;
  void onPayment(const std::string& code, const JSON& data) override;

  // ---- the steps that open above the pages
  Ref<AmountWindow> goldUI;
  Ref<ReceiptCheck> checkUI;
  Ref<BankForm> vipPayBankUI, clickPayBankUI;
  Ref<cashPlayerUI> playerUI;
  Ref<cashDetailUI> detailUI;

private:
  struct Tab {
    std::string name;
    Ref<cashGateWayUI> page;
    Ref<Node> title;
  };
  std::vector<Tab> offeredTabs() const;
  void gatewaysArrived();
  void turnTo(const Tab& chosen);
  void showTabs();
  void showMoney();

  Ref<Node> cashTitle_obj_, giftTitle_obj_, sendTitle_obj_, tab_obj_, loading_obj_;
  Ref<PayoutPage> vipPayUI_, clickPayUI_, giftUI_;
  Ref<cashSend2PayerUI> send2PayerUI_;

  std::vector<Tab> tabs_;
  PooledList<listBtnItemUI> buttons_;
  bool isWanted_ = false;  // it was not closed while the gateways were being asked for
};
