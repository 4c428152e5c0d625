// The common window "store": the ways to pay in a column, and the page of one of them.
//
// The store list ("storeList.json") says which ways there are for the player's channel, in what order, under what names
// and on which pages; one shows only while the server has opened its gateway. A way may need a VIP level or a phone: a
// tap on it says so, while the window on opening passes over it. It opens where the player left it, and with a sign of
// waiting while the server is asked; of several taps meanwhile the last one counts.
#pragma once

#include <map>

#include "shell/common/greeter.h"
#include "shell/common/payment_window.h"
#include "shell/common/store_window.h"
#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class Label;
class Sprite;
class buyGateWayUI;
class listBtnItemUI;
struct PageKind;

class BuyUI : public WindowBase, public StoreWindow, public PaymentWindow, public Greeter {
public:
  static void describe(ClassTable<BuyUI>& table);

  void Install() override;
  void Open() override { openOn(targetStore_, Asks::No); }
  void OpenRedeem() { Open2Target("Redeem"); }
  void Open2Target(const std::string& code) { openOn(code, Asks::Yes); }  // empty: the first
  void Close() override;
  void back() override;  // the offers follow

  void checkBuyCount(std::function<void()> next) override;
  void checkStoreState() override;
  void checkStoreRule(bool update) override;
  void resetStoreState() override;
  void greet(Step step, Next next) override;
  void onPayment(const std::string& /*code*/, const JSON& data) override { ReceiveBuySuccessEvent(data); }

  // ---- for the pages
  void UpdateGold();
  void buyTooFast() const;
  void buyErrorMsg(int code);
  static std::string configuredError(int code);  // the store list's text for it; empty if there is none
  // The window of that layout, which is built at its first use and closes with this one.
  template <class T> T& dialog(const std::string& layout) { return dynamic_cast<T&>(dialogOf(layout)); }

private:
  struct StoreData {
    std::string code;
    JSON json;  // its entry in "StoreDatas"
    const PageKind* kind;
    bool vipPass() const;
    bool bindPass() const;
    bool mayOpen() const { return vipPass() && bindPass(); }
  };
  enum class Asks { No, Yes };  // when the player may not open an entry

  void InitStoreListData();
  void doInitBtns();
  const StoreData* entryOf(const std::string& code) const;

  void openOn(const std::string& code, Asks asks);
  void askServer();
  void gatewaysArrived(int error);
  void turnTo(const std::string& code, Asks asks);
  bool showsPage() const;
  void askForPhone(const StoreData& entry);
  void askForVip(const StoreData& entry);
  void afterWarningReTargetStore();
  void showPage(const StoreData& entry);
  void closePages();
  void clickAccumulate();
  void checkFirstBuyTip();
  void storeIsClose() const;
  WindowBase& dialogOf(const std::string& layout);

  void ReceiveBuySuccessEvent(const JSON& data);

  Ref<Node> btn_obj_, pages_, loading_obj_, accumulateBtn_obj_;
  Ref<Label> pageName_lab_, storeTip_lab_, wallet_lab_, firstBuyTitle_lab_;
  Ref<Sprite> wallet_spr_;

  PooledList<listBtnItemUI> buttons_;
  std::vector<StoreData> openStore_list_;
  std::string targetStore_;  // the code of the page that was shown last
  struct {
    std::string code;
    Asks asks = Asks::No;
  } wish_;                 // where the player wants to go
  bool isWanted_ = false;  // it was not closed while the server was being asked
  bool haveInitBtnsOnce_ = false, haveShownActivity_ = false;
  std::map<const PageKind*, Ref<buyGateWayUI>> gateWayUIs_;
  std::map<std::string, Ref<WindowBase>> dialogs_;
};
