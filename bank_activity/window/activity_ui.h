// The common window "activity": a tab for each running promotion, and beside them the page of the chosen one.
//
// The kind of an activity decides on its page: the wall of banners, the master's, lottery tickets or a plain one.
#pragma once

#include "shell/ui/pooled_list.h"
#include "shell/widgets/list_btn_item_ui.h"
#include "shell/windows/window_base.h"

class PlainPage;
class activityMasterUI;
class activitySystemUI;
class activityTicketUI;

class ActivityUI : public WindowBase {
public:
  static void describe(ClassTable<ActivityUI>& table);

  // At the tab of that activity, if it is there to be seen; else at the first of the list.
  void OpenActivity(int targetID, std::function<void()> closeAction = {});
  void clickActivity(int idx);
  void closeActivity() { Close(); }

  void Open() override { OpenActivity(0); }
  void Close() override;
  void created() override;

private:
  void showTabs(int targetID);
  void showPage(int idx, const JSON& data, const JSON& info);
  void closeAllEvent();

  Ref<Node> noActivity_obj_, loading_obj_, btn_obj_, event_objs_;
  Ref<activitySystemUI> systemUI_;
  Ref<activityMasterUI> masterUI_;
  Ref<activityTicketUI> ticketUI_;
  Ref<PlainPage> buyUI_, fbInviteUI_, otherActivityUI_;

  PooledList<listBtnItemUI> pool_;
  std::vector<std::pair<int, Ref<listBtnItemUI>>> tabs_;  // with their positions in the list
  std::function<void()> closeAction_;
  int nowIDX_ = -1;
};

// That of the present session.
ActivityUI& activityWindow();
