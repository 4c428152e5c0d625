// The common window "user": the player's own profile, with a page for each tab.
//
//   common().OpenUser();   userWindow().OpenPay();
//
// The data page always asks again. The histories are loaded once, until the model marks them stale. An answer for a
// page that the player has left draws nothing.
#pragma once

#include "engine/base/event.h"
#include "shell/common/records_window.h"
#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class BestSpinList;
class ListPage;
class PayHistoryPage;
class UserDataPage;
class UserEgoSetConfigUI;
class cashSend2PlayerRecordUI;
class gPartyHistoryItemUI;
class gameHistoryItemUI;
class listBtnItemUI;
class userBuyRecordUI;
class userEditProfileUI;

class UserUI : public WindowBase, public RecordsWindow {
public:
  enum class STATE { CLOSE, DATA, HISTORY, GPARTY, PAY, EGO, PAYHISTORY, SEND };

  static void describe(ClassTable<UserUI>& table);

  void Install() override;
  void Open() override { SetWindow(STATE::DATA); }
  void OpenPay() override { SetWindow(STATE::PAY); }
  void SetWindow(STATE wanted);
  void Close() override;

  // Reloads the data page, if it is the one that is shown.
  void SetData();
  STATE state() const { return state_; }

private:
  void showTabs();
  void closePages();
  void showGameHistory();
  void showGPartyHistory();

  std::vector<Ref<listBtnItemUI>> tabs_, historyTabs_, payTabs_;
  Ref<UserDataPage> data_obj_;
  Ref<ListPage> history_obj_, gparty_obj_;
  Ref<userBuyRecordUI> buyRecordUI_;
  Ref<PayHistoryPage> payHistoryUI_;
  Ref<cashSend2PlayerRecordUI> sendRecordUI_;
  Ref<BestSpinList> userEgoUI_;
  Ref<UserEgoSetConfigUI> configUI_;
  Ref<userEditProfileUI> editProfileUI_;
  PooledList<gameHistoryItemUI> history_pool_;
  PooledList<gPartyHistoryItemUI> gParty_pool_;
  STATE state_ = STATE::CLOSE;
};

// That of the present session.
UserUI& userWindow();
